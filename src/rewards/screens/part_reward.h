// The reward cell: one reward in any list, toast or dialog, at any size.
//
//   _cell->Init(reward);                                     // it just stands there
//   _cell->Init(reward, {.tween = true, .normalFx = true});  // it pops in, and a high grade teases and shines
//
// Its effects run on the player's clock, so they also end while the battle is paused.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/group.h"
#include "engine/ui/image.h"
#include "engine/ui/puppet_view.h"
#include "engine/ui/text.h"
#include "rewards/reward_data.h"

namespace Orvane {

class FreakCardPart;
struct SkinSpecData;

struct RewardEntrance {
    bool tween = false;              // it pops in, with its sound and the effects of its grade
    bool normalFx = false;           // it twinkles
    bool fxGradeChangeLock = false;  // it shows its true grade from the start
};

class PartReward : public Component {
public:
    void Init(RewardData data, RewardEntrance entrance = {});
    // A row of cells, of which those without a reward are switched off.
    static void ShowAll(const std::vector<Ref<PartReward>>& cells, const RewardDatas& rewards,
                        RewardEntrance entrance = {});
    const RewardData& Data() const { return _data; }
    bool IsEndFx() const { return _isEndFx; }

    void SetCount(const std::string& text) { _txtCnt->Set(text); }  // in place of the record's
    void HideName() { DrawName(""); }
    void SetDayUI(int day, bool today);
    void SetScale(float origin) { originalScale = origin; }    // at which a pop comes to rest
    void Resize(float size, float nameWidth, float nameFont);  // font 0: without its name
    void SetActiveNormalFx(bool active) { _goNormal->SetActive(active); }
    void ShowRareFx();  // it comes out of a flash

protected:
    void OnStarted() override { FitIn(); }
    void OnDisabled() override { StopEffects(); }

private:
    // The looks
    void FitIn();
    void Draw(const RewardData& data);
    void DrawPlain(const RewardData& data);
    void DrawGrade(int grade);
    void DrawMate(int id, int grade);
    void DrawMark(const std::string& picture);
    void DrawName(const std::string& key);
    void RefreshEqUI(const RewardData& data);
    void RefreshPerUI(const RewardData& data);
    void RefreshCageUI(const RewardData& data);
    void RefreshMonsterCardUI(const RewardData& data);
    void RefreshBiweeklyCurrency(eItemType type);
    void RefreshSkinUI(const RewardData& data);
    void RefreshSkin(const SkinSpecData* spec);
    std::string CountText() const;

    // The effects
    void Pop();
    void TurnCard();
    void GradeFx(bool mayTease);
    void Tease();
    void Tremble(float seconds, std::function<void()> then);
    void ShowGradeFx(int grade);
    void ShowLargeFx();
    void SetVeiled(bool veiled);
    void Later(float seconds, std::function<void()> call);
    void EndFxAfter(float seconds);
    void StopEffects();

    RewardData _data;
    bool _isEndFx = true;
    Tween _pop;
    Ref<FreakCardPart> monsterCardCell;  // made for the first card that it shows
    float _nameFont = 0;                 // 0: as it is laid out
    float originalScale = 0;             // 0: as it stands at its first pop

    bool _mute = false, _skipInitScale = false;  // no sound, no pop
    bool _isHideRootSlot = false;                // what has no grade has no frame
    // How a list counts boxes and unknown equipment.
    bool _isWaveInfo = false, _isTaskReward = false, _isVip = false, _isSeason = false, _oneCntShow = false;
    Color _colorToday = Color::Hex(0xC9611A), _colorDay = Color::Hex(0x7A4A34);

    Ref<Node> _tsRoot;  // all but the texts around it: scaled to the cell's size, and shaken
    Ref<Group> _cgRoot;
    Ref<Image> _mainImage, _imgIcon, _imgGrade;
    Ref<Image> _imgMark;  // a mate's element, or the region of what is not drawn yet
    Ref<Text> _txtCnt, _textTag;
    Ref<Node> _goTag, _cardPlace;
    Ref<Node> _goRewardFx, _goRareFx, _goNormal;
    Ref<EffectView> _goGradeFx;

    // What only some lists have.
    Optional<Text> _txtName, _txtDay, _txtSkinName, _txtSkinStats1, _txtSkinStats2;
    Optional<PuppetView> _spineSkin;

    FIELDS(_mute, _skipInitScale, _isHideRootSlot, _isWaveInfo, _isTaskReward, _isVip, _isSeason, _oneCntShow,
           _colorToday, _colorDay, _tsRoot, _cgRoot, _mainImage, _imgIcon, _imgGrade, _imgMark, _txtCnt, _textTag,
           _goTag, _cardPlace, _goRewardFx, _goRareFx, _goNormal, _goGradeFx, _txtName, _txtDay, _txtSkinName,
           _txtSkinStats1, _txtSkinStats2, _spineSkin)
};
}
