// What a reward looks like. How it comes in stands in part_reward_effects.cpp.
#include "part_reward.h"

#include <sstream>

#include "battle/costume.h"
#include "cards/screens/freak_card_part.h"
#include "core/decimals.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/mates/mate.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "events/theme_localizer.h"
#include "stats/stat.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(PartReward)

namespace {
using namespace GameResourceController;

constexpr float DrawnSize = 210;  // at which the prefab is laid out
constexpr int GuideBox = 9999;    // the mate's box that the guide hands over
constexpr int UnknownMate = 0;
constexpr float MateScale = 1.25f;  // their pictures leave room for wings

// What has no grade still stands on a frame's colour, so that the precious catches the eye.
constexpr int Everyday = 1, Precious = 2;

struct PlainLook {
    eItemType type;
    const char* name;
    int frame;
};

constexpr PlainLook plainLooks[] = {
    {eItemType::Gold, "gold", Everyday},
    {eItemType::Stone, "relicStone_name", Everyday},
    {eItemType::Jewel, "gem", Precious},
    {eItemType::ElitePoint, "elite_point", Precious},
    {eItemType::EnhanceScroll, "enhance_scroll", Everyday},
    {eItemType::AbilityPoint, "ability_point_name", Everyday},
    {eItemType::CardPoint1, "cardPoint1", Everyday},
    {eItemType::CardPoint2, "cardPoint2", Everyday},
    {eItemType::CardPoint3, "cardPoint3", Everyday},
    {eItemType::SeasonEventDice, "season_event_dice", Everyday},
    {eItemType::EventCoin, "season_event_spring_coin", Everyday},
    {eItemType::EventMileage, "season_event_mileage", Everyday},
    {eItemType::TranscendenceDice, "transcendence_dice", Precious},
    {eItemType::VipPoint, "biweekly_pass_vip", Precious},
    {eItemType::biweeklyEventPass, "event_pass", Everyday},
};

std::string Numbered(const char* stem, int number) { return stem + std::to_string(number); }

// Smaller letters read better than a word that is broken in two. One that is still too long needs a soft hyphen.
void FitLongestWord(Text& label, const std::string& text, float font) {
    constexpr float smallestFont = 24, margin = 6;
    label.SetFont(font);

    float longest = 1;
    std::istringstream words(text);
    for (std::string word; words >> word;) {
        label.Set(word);
        longest = std::max(longest, label.Wish(Axis::X, 0));
    }
    float fitting = font * (label.GetNode().Area().w - margin) / longest;
    if (fitting < font) label.SetFont(std::max(fitting, smallestFont));
}

void ShowSkinStat(Text* line, const std::string& key, float value) {
    if (!line) return;

    line->GetNode().SetActive(!key.empty());
    if (key.empty()) return;

    std::string worth = Utils::GetUIStat(key, value);
    if (worth.empty() || worth == "0") worth = Utils::LocalDecimals(value);
    line->SetSource([key, worth] { return ToLocalizedString("skin_" + key, "<color=#FFF770>" + worth + "</color>"); });
}
}

void PartReward::Init(RewardData data, RewardEntrance entrance) {
    StopEffects();
    _data = std::move(data);
    GetNode().SetActive(true);
    FitIn();

    Draw(_data);
    _txtCnt->SetSource([this] { return CountText(); });
    _textTag->Set(_data.tag);
    _goTag->SetActive(!_data.tag.empty());

    eItemType type = _data.itemType;
    SetActiveNormalFx(entrance.normalFx && type != eItemType::Eq && type != eItemType::MonsterCard);
    if (!entrance.tween) return;

    _goRewardFx->SetActive(true);
    if (!_skipInitScale) Pop();
    if (type == eItemType::MonsterCard) TurnCard();

    bool isKnownPiece = type == eItemType::Eq && !_data.IsRandomSeries();
    if (isKnownPiece || type == eItemType::Mate || type == eItemType::MonsterCard) GradeFx(!entrance.fxGradeChangeLock);
}

void PartReward::ShowAll(const std::vector<Ref<PartReward>>& cells, const RewardDatas& rewards,
                         RewardEntrance entrance) {
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetNode().SetActive(i < rewards.size());
        if (i < rewards.size()) cells[i]->Init(rewards[i], entrance);
    }
}

void PartReward::SetDayUI(int day, bool today) {
    if (!_txtDay) return;

    _txtDay->SetSource([=] { return ToLocalizedString(today ? "daily_today" : "daily_reward_day", day); });
    _txtDay->SetColor(today ? _colorToday : _colorDay);
}

void PartReward::Resize(float size, float nameWidth, float nameFont) {
    GetNode().EditPlacement([&](Placement& place) { place.size = {size, size}; });
    FitIn();
    if (!_txtName) return;

    _txtName->GetNode().EditPlacement([&](Placement& place) { place.size.x = nameWidth; });
    _txtName->GetNode().SetActive(nameFont > 0);
    _nameFont = nameFont;
}

void PartReward::FitIn() {
    Vec2 room = GetNode().Area().Size();
    _tsRoot->SetScale(std::min(room.x, room.y) / DrawnSize);
}

std::string PartReward::CountText() const {
    int count = _data.cnt;
    std::string plain = std::to_string(count), grouped = Utils::GetThousandCommaText(count);
    bool isSingle = count <= 1;

    if (_data.itemType == eItemType::ElitePoint) return "1";
    if (_spineSkin && _spineSkin->GetNode().IsSwitchedOn()) return "";
    if (Utils::IsRandomEquipment(_data.itemType)) return plain;

    if (_data.IsRandomSeries()) {
        if (_oneCntShow) return plain;
        return _isSeason || !isSingle ? "x" + plain : "";
    }

    if (_data.itemType == eItemType::Cage) {
        if (_oneCntShow) return plain;
        if (_isSeason || _isVip) return grouped;
        if (_isTaskReward) return "x" + grouped;
        if (isSingle) return _data.itemIdx == GuideBox && count == 1 ? grouped : "";
        return _isWaveInfo ? grouped : "x" + grouped;
    }

    constexpr int tooLongForACell = 10'000'000;
    if (count >= tooLongForACell) return Utils::GetTextDamage(count);
    return count < 1 ? "" : grouped;
}

// --- The looks

void PartReward::Draw(const RewardData& data) {
    using enum eItemType;
    DrawPlain(data);

    switch (data.itemType) {
        case Eq:
            return RefreshEqUI(data);
        case Mate:
            return RefreshPerUI(data);
        case Cage:
            return RefreshCageUI(data);
        case MonsterCard:
            return RefreshMonsterCardUI(data);
        case Skin:
            return RefreshSkinUI(data);
        case BiweeklyEventCurrency:
        case BiweeklyEventPoint:
            return RefreshBiweeklyCurrency(data.itemType);
        case Rune:
            return _imgIcon->SetPicture(GetRuneIcon(data.itemIdx));
        case Relics:
            _imgIcon->SetPicture(GetRelicIcon(data.itemIdx));
            return DrawGrade(data.grade);
        case Ability:
            _imgIcon->SetPicture(GetAbilityIcon(data.itemIdx));
            return DrawName(Numbered("ability_", data.itemIdx));
        case RandomMate:
            DrawMate(UnknownMate, data.grade);
            return DrawMark(GetRegionIcon(data.itemIdx));
        default:
            if (Utils::IsRandomEquipment(data.itemType)) DrawGrade(Utils::GetRandomEquipmentGrade(data.itemType));
            if (Utils::IsRandomMate(data.itemType)) DrawGrade(Utils::GetRandomMateGrade(data.itemType));
    }
}

// The icon of its type and nothing else: every other look begins with this one.
void PartReward::DrawPlain(const RewardData& data) {
    auto look = std::ranges::find(plainLooks, data.itemType, &PlainLook::type);
    bool isListed = look != std::end(plainLooks);
    DrawName(isListed ? look->name : "");
    _mainImage->SetPicture(GetGradedSlotBackgroundSprite(isListed ? look->frame : Everyday));
    _mainImage->GetNode().SetActive(!_isHideRootSlot);

    _imgIcon->SetPicture(fmt::format("items/{}", NameOf(data.itemType)));
    _imgIcon->GetNode().SetScale(1);
    _imgIcon->GetNode().SetActive(true);
    _imgGrade->GetNode().SetActive(false);
    _cardPlace->SetActive(false);
    DrawMark("");

    if (_spineSkin) _spineSkin->GetNode().SetActive(false);
    for (Text* line : {_txtSkinName.Get(), _txtSkinStats1.Get(), _txtSkinStats2.Get()})
        if (line) line->GetNode().SetActive(false);
}

void PartReward::DrawGrade(int grade) {
    std::string frame = GetGradedSlotBackgroundSprite(grade);
    if (frame.empty()) return;

    _mainImage->SetPicture(frame);
    _mainImage->GetNode().SetActive(true);
    _imgGrade->SetPicture(GetGradeAlfabatIcon(grade));
    _imgGrade->SetNaturalSize();
    _imgGrade->GetNode().SetActive(true);
}

void PartReward::DrawMate(int id, int grade) {
    _imgIcon->SetPicture(GetMateSprite(Mate::GetSpriteId(id, grade)));
    _imgIcon->GetNode().SetScale(MateScale);
    DrawGrade(grade);
}

void PartReward::DrawMark(const std::string& picture) {
    _imgMark->GetNode().SetActive(!picture.empty());
    if (!picture.empty()) _imgMark->SetPicture(picture);
}

void PartReward::DrawName(const std::string& key) {
    if (!_txtName) return;
    if (key.empty()) return _txtName->Set("");

    if (_nameFont > 0) FitLongestWord(*_txtName, ToLocalizedString(key), _nameFont);
    _txtName->SetKey(key);
}

void PartReward::RefreshEqUI(const RewardData& data) {
    DrawGrade(data.grade);
    if (data.IsRandomSeries()) return DrawName("random_eq");

    std::string series = Numbered("qingshang_", data.itemIdx);
    _imgIcon->SetPicture(GetSprite(series));
    DrawName(series);
}

void PartReward::RefreshPerUI(const RewardData& data) {
    DrawMate(data.itemIdx, data.grade);
    DrawName(Numbered("mate_name_", data.itemIdx));
    if (data.etcIdx != 0) DrawMark(GetMateElementIcon(data.etcIdx));
}

void PartReward::RefreshCageUI(const RewardData& data) {
    DrawName(Numbered("mate_box_name_", data.itemIdx));
    auto* box = SpecDataController::Instance()->GetCageSpec(data.itemIdx);
    if (!box) return;

    _imgIcon->SetPicture(GetBoxIcon(box->resource_key));
    DrawMark(GetRegionIcon(box->region));
}

// A card is its own frame.
void PartReward::RefreshMonsterCardUI(const RewardData& data) {
    DrawName(Numbered("monster_card_name_", data.itemIdx));
    _mainImage->GetNode().SetActive(false);
    _imgIcon->GetNode().SetActive(false);

    if (!monsterCardCell) monsterCardCell = Prefabs::Get().Make<FreakCardPart>("FreakCardPart", _cardPlace.Get());
    monsterCardCell->Show(MonsterCard::Create(data.itemIdx, data.grade, data.star));
    _cardPlace->SetActive(true);
}

void PartReward::RefreshBiweeklyCurrency(eItemType type) {
    bool isPoint = type == eItemType::BiweeklyEventPoint;
    DrawName(ThemeLocalizer::GetThemeKey(isPoint ? "point_name" : "currency_name"));

    eBiweeklyThemeType theme = PlayerDataController::Instance()->GetBiweeklyEventDataSet()._curEventThemeType;
    if (theme == eBiweeklyThemeType::Common) return;

    int index = int(theme) - int(eBiweeklyThemeType::Stone);
    _imgIcon->SetPicture(isPoint ? GetbiweeklyEventPoint(index) : GetbiweeklyEventCurrency(index));
}

void PartReward::RefreshSkinUI(const RewardData& data) {
    if (std::string icon = GetSkinIcon(data.itemIdx); !icon.empty()) _imgIcon->SetPicture(icon);
    DrawGrade(data.grade);

    if (data.showSkinType != 0)
        DrawName(Numbered("skin_", data.itemIdx));
    else if (_spineSkin)
        RefreshSkin(SpecDataController::Instance()->GetSkinSpecData(data.itemIdx));
}

// The hero wears it, and what it gives is written beside him.
void PartReward::RefreshSkin(const SkinSpecData* spec) {
    if (!spec || !MainController::Instance()->Initialized) return;

    if (_txtSkinName) {
        _txtSkinName->SetKey(spec->key);
        _txtSkinName->GetNode().SetActive(true);
    }
    ShowSkinStat(_txtSkinStats1.Get(), spec->stat_key_1, spec->stat_value_1);
    ShowSkinStat(_txtSkinStats2.Get(), spec->stat_key_2, spec->stat_value_2);

    _spineSkin->SetPuppet(Utils::GetSkeletonDataAsset(eWeaponClass(spec->weapon_type)));
    Utils::SetSkin(std::array{spec->id}, *_spineSkin);
    _spineSkin->GetNode().SetActive(true);
}
}
