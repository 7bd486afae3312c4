// One title on a screen: its icon and name, and where there is room what it gives and who wears it.
#pragma once
#include "data/save/growth/title_data_set.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

class DataItemTitle : public Component {
public:
    enum class eState { None, Locked, Unlocked, Equipped };

    void SetTitleData(std::shared_ptr<TitleData> title);  // or none
    void SetTitleDataRestrictSize(std::shared_ptr<TitleData> title, float width);
    void UpdateState();
    void UpdateView();

    std::shared_ptr<TitleData> CurrentTitleData;
    eState CurrentState = eState::None;

private:
    Ref<Image> _iconImage;
    Ref<Text> _nameText;
    std::vector<Ref<Text>> _descTexts;
    Optional<Text> _playerNicknameText;
    FIELDS(_iconImage, _nameText, _descTexts, _playerNicknameText)
};
}
