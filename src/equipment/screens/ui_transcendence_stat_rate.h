// The chances of the dice: the range of every stat that can be rolled, and for one star at a time how often each grade
// comes.
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

// One stat and its range.
class TranscendenceStatInfo : public Component {
public:
    void Show(const std::string& statKey);

private:
    Ref<Text> _name, textValue;
    FIELDS(_name, textValue)
};

// One grade and its chance.
class TranscendenceGradeRateInfo : public Component {
public:
    void Show(int grade, int perMille, bool isNew);

private:
    Ref<Image> _plate, _letter;
    Ref<Text> textRate;
    Ref<Node> goNew, goDimmed;
    FIELDS(_plate, _letter, textRate, goNew, goDimmed)
};

class UITranscendenceStatRate : public Component {
protected:
    void OnCreated() override;
    void OnEnabled() override { UpdateData(); }

private:
    void UpdateData();
    void ShowGradeInfo();
    void Turn(int stars);

    int _activeGradeIdx = 0;  // the star that is shown

    std::vector<Ref<TranscendenceStatInfo>> listInfoData;  // the first is the template of the others
    std::vector<Ref<TranscendenceGradeRateInfo>> arrTextGradeRate;
    std::vector<Ref<Image>> _stars;
    Ref<Button> _previous, _next;
    FIELDS(listInfoData, arrTextGradeRate, _stars, _previous, _next)
};
}
