// Every dialog that has a prefab is opened and proofread here, in every language, and the HUD with them.
#include "core/languages.h"
#include "data/tables/spec_data_controller.h"
#include "engine/stores/data_folder.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "stage/game_controller.h"
#include "support/every_dialog.h"
#include "support/played_game.h"
#include "support/running_game.h"
#include "support/screen_faults.h"
#include "support/veteran.h"
#include "ui/dialog_model.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
using Lines = std::vector<std::string>;
using AllDialogs = PlayedGame;
using Proofreading = RunningGame;

// What a note that comes by itself would cover.
std::string KeyUnder(Rect note, const Node& dialog) {
    constexpr float step = 30;
    // Looks along a single row at half the height of the note, every 30 units. A key outside the
    // dialog does not count, and the first one found is returned.
    for (float x = note.x; x < note.Right(); x += step) {
        const Node* hit = Touches::Get().Hit({x, note.Centre().y});
        auto* key = hit && hit->IsIn(dialog) ? hit->FindAbove<Button>() : nullptr;
        if (key) return key->GetNode().name;
    }
    return "";
}

TEST_F(AllDialogs, ReadWellInEveryLanguageWithARichSave) {
    UseScreen();
    StartGame();
    BecomeVeteran();
    // The second start loads what BecomeVeteran has saved, so the screens show a save that was
    // really read back.
    StartGame();
    auto stillBattle = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    auto dialogs = DialogManager::Instance();
    GameUIController::ShowRewardAlert("a note", {{.itemType = eItemType::CardPoint1, .cnt = 20}});
    PlayFor(.3);
    // Measured once from a note that is really shown; the same area is then held against every
    // dialog.
    Rect note = AreaOnScreen(*Find("cellReward").Parent());

    for (const KnownLanguage& known : knownLanguages) {
        if (known.language == SystemLanguage::Chinese) continue;  // the same texts as the simplified one
        // The language is stored first, since the texts are updated from it.
        FileStore().SetInt("lang", int(known.language));
        SpecDataController::UpdateManagedTexts();

        EXPECT_EQ(FaultsOf(GameUIController::Instance()->GetNode()), Lines{}) << known.code;
        EXPECT_EQ(FaultsOf(GameController::Instance()->GetNode()), Lines{}) << known.code;

        for (DialogType type : EveryDialog()) {
            // Otherwise the dialog before could still lie over the one to be read.
            dialogs->CloseAll();
            DialogModel& dialog = Open(type);
            EXPECT_EQ(FaultsOf(dialog.GetNode()), Lines{}) << known.code;
            EXPECT_EQ(KeyUnder(note, dialog.GetNode()), "") << NameOf(type);
            if (known.language == SystemLanguage::English) program->application.Draw();  // asks for its pictures
        }
    }
}

// The list must match in full and in order, so a fault reported where there is none fails as well.
TEST_F(Proofreading, FindsEachKindOfFault) {
    EXPECT_EQ(FaultsOf(MakeOnCanvas("FaultyScreen")),
              (Lines{"/FaultyScreen/raw shows the raw text \"no_such_key\"",
                     "/FaultyScreen/number writes the number of \"50.000\" as another language does",
                     "/FaultyScreen/long has no room for \"Verbesserungsmaterial kaufen\"",
                     "/FaultyScreen/wide sticks out of its panel", "/FaultyScreen/list/cut is cut off at the side"}));
}

TEST_F(Proofreading, KnowsTheNumbersOfEachLanguage) {
    MakeOnCanvas("FaultyScreen");
    auto& text = Find<Text>("fine");
    // Writes the number into a text that is otherwise in order and proofreads that one node, so
    // any fault comes from the number.
    auto isForeign = [&](const std::string& number) {
        text.Set(number);
        return !FaultsOf(text.GetNode()).empty();
    };
    for (auto language : {SystemLanguage::English, SystemLanguage::German}) {
        FileStore().SetInt("lang", int(language));
        bool isEnglish = language == SystemLanguage::English;
        // A leading 0 cannot begin a group of thousands, so +0.325% can only be a fraction and is
        // foreign to German.
        for (auto number : {"1,234", "+0.325%", "+2.5%", "1,234.5%"})
            EXPECT_EQ(isForeign(number), !isEnglish) << number;
        for (auto number : {"1.234", "+0,325%", "+2,5%", "1.234,5%"}) EXPECT_EQ(isForeign(number), isEnglish) << number;
        // With a percent sign, three digits behind the mark can be thousands in one language and a
        // fraction in the other, so neither language may complain. The colour tags must not hide
        // the number.
        for (auto either : {"+<color=red>2.425</color>%", "+2,425%"}) EXPECT_FALSE(isForeign(either)) << either;
    }
}
}
}
