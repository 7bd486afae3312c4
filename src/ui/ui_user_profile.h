// The player's profile: nickname, level and the title that is worn.
//
//   <UserProfile name="_userProfile"/>
#pragma once
#include "engine/ui/text.h"

namespace Orvane {

class DataItemTitle;

class UIUserProfile : public Component {
public:
    void UpdateView();  // it follows the title by itself; whoever changes name or level calls this

protected:
    void OnCreated() override;

private:
    void Follow();

    Ref<Text> _userNicknameText, _userLevelText;
    Ref<DataItemTitle> _userDataItemTitle;
    FIELDS(_userNicknameText, _userLevelText, _userDataItemTitle)
};
}
