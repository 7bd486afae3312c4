#include <SDL2/SDL.h>

#include <regex>

#include "core/languages.h"
#include "data/save/player_data.h"
#include "engine/game_loop.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics.h"
#include "engine/ui/switch.h"
#include "engine/ui/tabs.h"
#include "field/weather.h"
#include "settings/button_layout.h"
#include "settings/nickname.h"
#include "settings/screens/dialog_language.h"
#include "settings/settings_game.h"
#include "settings/support_mail.h"
#include "stage/game_controller.h"
#include "support/screen_faults.h"
#include "support/veteran.h"

namespace Orvane {
namespace {
using Settings = SettingsGame;

TEST_F(Settings, SlidersAndSwitchesAreKeptWhenTheDialogCloses) {
    OpenSettings();
    Tap("selectGroup/_tabs[1]");
    Tap("sfxVolume");
    Drag("bgmVolume", {-500, 0});
    Tap("toggles[1]");
    EXPECT_EQ(Find<Image>("sliderIcons[0]").picture, "icons/silent");
    EXPECT_EQ(Find<Image>("sliderIcons[1]").picture, "icons/sound");
    Tap("DialogSettings/_close");

    OpenSettings();
    EXPECT_EQ(Save().Option().bgm, 0);
    EXPECT_NEAR(Save().Option().sfx, .5, .01);
    Tap("selectGroup/_tabs[1]");
    EXPECT_TRUE(Find<Switch>("toggles[0]").on);
    EXPECT_FALSE(Find<Switch>("toggles[1]").on);
    EXPECT_FALSE(Save().Option().weatherFX);
}

TEST_F(Settings, TheWeatherGoesAndComesWithItsSwitch) {
    auto hasWeather = [] {
        std::vector<Weather*> all;
        GameLoop::Get().Root().CollectBelow(all);
        return std::ranges::any_of(all, &Weather::IsActive);
    };
    OpenSettings();
    Tap("selectGroup/_tabs[1]");
    ASSERT_TRUE(PlayUntil(hasWeather));

    Tap("toggles[1]");
    EXPECT_FALSE(hasWeather());
    Tap("toggles[1]");
    EXPECT_TRUE(hasWeather());
}

TEST_F(Settings, QuittingWithTheDialogOpenKeepsWhatWasChosen) {
    OpenSettings();
    Tap("selectGroup/_tabs[1]");
    Tap("toggles[0]");
    Tap("selectGroup/_tabs[2]");
    Tap("autoAbilityOnOff[0]");
    Tap("selectGroup/_tabs[0]");
    Click("buttonExit");
    ASSERT_TRUE(program->application.IsQuitting());

    StartGame();
    EXPECT_FALSE(Save().Option().camShake);
    EXPECT_EQ(FileStore().GetInt("AUTO_ABILITY_TOGGLE1", /*absent=*/1), 0);
}

TEST_F(Settings, TheSmallAutoUseDialogStoresItsSwitches) {
    StartGame();
    FileStore().SetInt("AUTO_ABILITY_TOGGLE2", 0);
    Open(DialogType::DialogAutoSetting);
    EXPECT_FALSE(Find<Switch>("toggleList[2]").on);

    Tap("toggleList[1]");
    Tap("autoSwapToggle");
    for (auto [key, isOn] : {std::pair{"AUTO_ABILITY_TOGGLE0", 1},
                             {"AUTO_ABILITY_TOGGLE1", 0},
                             {"AUTO_ABILITY_TOGGLE2", 0},
                             {"AUTO_SWAP_TOGGLE", 0}})
        EXPECT_EQ(FileStore().GetInt(key, /*absent=*/-1), isOn) << key;
}

TEST_F(Settings, AutoUseIsChosenForEachWeapon) {
    OpenSettings();
    FileStore().Delete("AUTO_ABILITY_TOGGLE7");
    Tap("selectGroup/_tabs[2]");
    Tap("weaponSelectTeam/_tabs[1]");
    EXPECT_TRUE(Find<Switch>("autoAbilityOnOff[2]").on);

    Tap("abilitySlots[2]");
    Tap("autoAbilityOnOff[4]");
    EXPECT_EQ(FileStore().GetInt("AUTO_ABILITY_TOGGLE7", 1), 0);
    EXPECT_EQ(FileStore().GetInt("AUTO_SWAP_TOGGLE_2", 1), 0);

    Tap("weaponSelectTeam/_tabs[0]");
    EXPECT_TRUE(Find<Switch>("autoAbilityOnOff[2]").on && Find<Switch>("autoAbilityOnOff[4]").on);
    Tap("weaponSelectTeam/_tabs[1]");
    Tap("autoAbilityOnOff[2]");
    EXPECT_EQ(FileStore().GetInt("AUTO_ABILITY_TOGGLE7"), 1);
}

TEST_F(Settings, TheSaveKeyRestsForFiveSeconds) {
    OpenSettings();
    asked.clear();
    Tap("_save");
    EXPECT_EQ(Toast(), ToLocalizedString("dialog_settings_save_succ"));
    Tap("_save");
    EXPECT_EQ(Toast(), ToLocalizedString("dialog_settings_save_delay"));
    EXPECT_EQ(CountAsked("set_user_data"), 1);

    PlayFor(5);
    asked.clear();
    Tap("_save");
    EXPECT_EQ(CountAsked("set_user_data"), 1);
}

TEST_F(Settings, TheIdReachesTheClipboardAndTheSupportMail) {
    UseScreen();
    OpenSettings();
    Tap("BtnUIDCopy");
    std::unique_ptr<char, void (*)(void*)> pasted(SDL_GetClipboardText(), SDL_free);
    EXPECT_EQ(pasted.get(), Save().UID);

    Save().SetNickname("ä+ &cc=x");
    std::string mail = SupportMailUrl("help@sky.example");
    EXPECT_TRUE(mail.starts_with("mailto:help@sky.example?subject=Skyvander%20Contact&body=Please%20fill"));
    EXPECT_NE(mail.find("UID%20%3A%20" + Save().UID), mail.npos);
    EXPECT_NE(mail.find("UserID%20%3A%C3%A4%2B%20%26cc%3Dx%0A"), mail.npos);
}

TEST_F(Settings, KeysWithNothingBehindThemSaySo) {
    helpDesk.reset();
    OpenSettings();
    Tap("_mail");
    EXPECT_EQ(Toast(), "This version has no help desk.");
    Tap("_sync");
    EXPECT_EQ(Toast(), ToLocalizedString("sync_closed"));
    EXPECT_FALSE(IsShown("dialogDataSync"));

    Tap("_help");
    EXPECT_EQ(TextAt("dialogContentText"), ToLocalizedString("help_controls"));
    Tap("DialogAsk/buttonPositive");
    EXPECT_FALSE(IsShown("DialogAsk"));
}

TEST_F(Settings, AHurriedSecondClickAtTheSyncPanelDoesNothing) {
    OpenSettings();
    Tap("_sync");
    Type("inputField", "feather");
    const float height = Find("buttonConfirm").WorldPosition().y;

    auto clickTwiceOver = [&](std::string_view key) {
        const Vec2 place{Find(key).WorldPosition().x, height};
        for (int clicks = 0; clicks < 2; ++clicks) {
            ClickAt(place);
            PlayFor(.2);
        }
    };
    clickTwiceOver("_save");
    EXPECT_FALSE(IsShown("dialogDataSync"));
    EXPECT_EQ(Toast(), ToLocalizedString("sync_failed"));
    PlayFor(1);
    clickTwiceOver("_sync");
    EXPECT_TRUE(IsShown("dialogDataSync"));
}

TEST_F(Settings, TheCommunityKeyOpensWithItsLevelAndOffersItsGemsOnce) {
    OpenSettings();
    EXPECT_FALSE(IsShown("_dicordGem"));
    Tap("_goDiscordBtn");
    EXPECT_EQ(Toast(), "Opens at hero level 10.");

    Save().SetLevel(10);
    for (int taken : {0, 1}) {
        Save().GetPlayerData().discordCheck = taken;
        Tap("DialogSettings/_close");
        Open(DialogType::DialogSettings);
        EXPECT_FALSE(IsShown("_discordLock"));
        EXPECT_EQ(IsShown("_dicordGem"), !taken);
    }
}

TEST_F(Settings, AnotherLanguageLeavesNoEnglishWordOnScreen) {
    StartGame();
    BecomeVeteran();
    OpenSettings();
    Tap("buttonLanguage");
    Tap("langaugeButtons[8]");
    EXPECT_EQ(FileStore().GetInt("lang"), 30);
    EXPECT_EQ(Find<ButtonCommon>("langaugeButtons[8]").ButtonState(), ButtonCommon::State::Enabled);
    EXPECT_EQ(Find<ButtonCommon>("langaugeButtons[0]").ButtonState(), ButtonCommon::State::Disabled);

    Press(Key::Escape);
    EXPECT_EQ(TextAt("_txtLangBtn"), "Русский");

    std::vector<Text*> texts;
    GameLoop::Get().Root().CollectBelow(texts);
    const std::regex word("[A-Z][a-z]{3}"), name("Skyvander.*|Google|Facebook|Apple");
    for (Text* text : texts)
        if (text->IsActive() && !std::regex_match(text->Shown(), name))
            EXPECT_FALSE(std::regex_search(text->Shown(), word)) << text->GetNode().name << ": " << text->Shown();
}

// Opening the dialog shows only its first page.
TEST_F(Settings, EveryPageAndPanelReadsWellInEveryLanguage) {
    OpenSettings();
    Node& dialog = Find("DialogSettings");
    Node& sheet = Find("SignInSheet");
    auto& languages = *dialog.FindBelow<DialogLanguage>();

    std::vector<SettingsPanel*> panels;
    dialog.CollectBelow(panels);
    for (SettingsPanel* panel : panels) panel->Open();
    sheet.Children().front()->SetActive(true);
    PlayFor(.3);

    for (const KnownLanguage& known : knownLanguages) {
        languages.SetLanguage(known.language);
        EXPECT_EQ(FaultsOf(sheet), std::vector<std::string>{}) << known.code;
        for (int page : {1, 2, 3}) {
            Find<Tabs>("selectGroup").Select(page);
            EXPECT_EQ(FaultsOf(dialog), std::vector<std::string>{}) << known.code;
        }
    }
}

TEST_F(Settings, ANicknameIsTestedHereAndThenOnTheServer) {
    OpenSettings();
    Tap("_rename");
    for (const char* refused :
         {"", "   ", "xBitchx", "Nazi", "NaziKing", "the rapist", "สมชาย", "محمد", "Anna😀", "st*r"}) {
        Type("inputField", refused);
        Tap("DialogNickname/_confirm");
        EXPECT_EQ(Toast(), ToLocalizedString("local_365")) << refused;
    }
    EXPECT_EQ(CountAsked("Nickname"), 0);
    for (const char* honest : {"Ignazio", "Nazir", "Nazish", "Slutskaya", "Therapist", "Porras", "Badminton", "Шебанов",
                               "パチンコ", "妈妈的宝贝", "김민수"})
        EXPECT_EQ(Nickname::FindObjection(honest), nullptr) << honest;
    Write("s");
    EXPECT_EQ(Find<TextInput>("inputField").Value(), "st*rs");

    const std::string name = "<b>Ünïcödé'\"";
    Type("inputField", name + std::string(5000, 'x'));
    EXPECT_EQ(Toast(), ToLocalizedString("local_372"));
    Tap("DialogNickname/_confirm");
    EXPECT_FALSE(IsShown("DialogNickname"));
    EXPECT_EQ(TextAt("nameText"), name);
    EXPECT_EQ(TextAt("BarTop/_userNicknameText"), name);

    options.data += "/second";
    OpenSettings();
    Tap("_rename");
    Type("inputField", name);
    Tap("DialogNickname/_confirm");
    EXPECT_EQ(Toast(), ToLocalizedString("local_371"));
    EXPECT_EQ(CountAsked("setUserNickname"), 1);
}

TEST_F(Settings, TheButtonsMoveWhenTheirLayoutIsSaved) {
    OpenSettings();
    Node& real = *GameController::Instance()->_tsRealBtnList[1];
    const Vec2 usual = real.WorldPosition();

    Tap("selectGroup/_tabs[1]");
    Tap("_buttonLayout");
    Node& copy = Find("_tsBtnList[1]");
    ClickAt(AreaOnScreen(copy).Centre());  // as the second half of a double click
    EXPECT_TRUE(IsShown("_goDesc"));
    EXPECT_LT(Distance(copy.WorldPosition(), usual), 1);

    Drag("_tsBtnList[1]", {-900, 400});
    const Vec2 atTheEdge{-460, usual.y + 400};
    EXPECT_LT(Distance(copy.WorldPosition(), atTheEdge), 1);
    EXPECT_EQ(TextAt("_txtSize"), "100%");
    Drag("_scale", {-400, 0});
    Drag("_reset", {0, -200});
    EXPECT_LT(Distance(copy.WorldPosition(), atTheEdge), 1);
    EXPECT_LT(Distance(real.WorldPosition(), usual), 1);

    Click("_save");
    PlayFor(.3);
    EXPECT_FALSE(AreaOnScreen(Find("alertText")).Meets(AreaOnScreen(Find("_save"))));
    EXPECT_LT(Distance(real.WorldPosition(), atTheEdge), 1);
    EXPECT_EQ(real.Scale().x, .5f);

    Tap("DialogButtonSetting/_close");
    Open(DialogType::DialogButtonSetting);
    EXPECT_FALSE(IsShown("_goDesc"));
    Tap("_reset");
    EXPECT_LT(Distance(copy.WorldPosition(), usual), 1);
    EXPECT_EQ(copy.Scale().x, 1);
    EXPECT_LT(Distance(real.WorldPosition(), atTheEdge), 1);

    FileStore().SetText("BUTTON_SETTING_scale_1", "1,25");
    ButtonLayout::Apply(1, real);
    EXPECT_EQ(real.Scale().x, 1.25f);

    Tap("DialogButtonSetting/_close");
    real.SetWorldPosition(Find("_goReinforce").WorldPosition());
    Tap("_goReinforce");
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReinforce)) << "none of them hides another key";
}

TEST_F(Settings, ButtonsMayStandBesideTheCanvasAndAllAreReachedInANarrowerWindow) {
    options.screen = Screen::Options{.width = 1280, .height = 960, .offscreen = true};
    StartWithoutMonsters();
    EXPECT_TRUE(IsShown("_joysticks[0]"));

    Open(DialogType::DialogButtonSetting);
    EXPECT_FALSE(IsShown("_joysticks[0]")) << "beside its copy";
    const auto& buttons = GameController::Instance()->_tsRealBtnList;
    auto places = [&] {
        std::vector<float> all;
        for (const auto& button : buttons) all.push_back(button->WorldPosition().x);
        return all;
    };
    std::vector<float> usual = places();
    Drag("_tsBtnList[0]", {-1500, 0});
    Drag("_scale", {400, 0});
    Drag("_tsBtnList[1]", {-650, 0});
    Drag("_tsBtnList[3]", {0, 300});
    const float lifted = Find("_tsBtnList[3]").WorldPosition().y;
    Tap("_save");
    Tap("DialogButtonSetting/_close");
    std::vector<float> chosen = places();
    Screen& screen = Graphics::Get().GetScreen();
    EXPECT_NEAR(AreaOnScreen(*buttons[0]).x, screen.Visible().x, 1) << "it has grown inwards";

    screen.Resize(1200, 960);
    PlayFor(.1);
    constexpr float rim = 20;
    EXPECT_NEAR(AreaOnScreen(*buttons[0]).x, screen.Visible().x, rim);
    EXPECT_LT(AreaOnScreen(*buttons[0]).Right(), AreaOnScreen(*buttons[1]).x);

    Open(DialogType::DialogButtonSetting);
    Drag("_tsBtnList[1]", {50, 300});
    Vec2 edited = Find("_tsBtnList[1]").WorldPosition();
    screen.Resize(1280, 960);
    PlayFor(.1);
    EXPECT_EQ(Find("_tsBtnList[1]").WorldPosition(), edited) << "not saved yet, but it has room";
    screen.Resize(540, 960);
    PlayFor(.1);
    EXPECT_EQ(places(), usual);
    EXPECT_EQ(buttons[3]->WorldPosition().y, lifted) << "it has room here";
    Tap("_save");  // which changes nothing
    Tap("DialogButtonSetting/_close");

    screen.Resize(1280, 960);
    PlayFor(.1);
    EXPECT_EQ(places(), chosen);
}

TEST_F(Settings, EitherAnswerToTheReviewRequestIsNoted) {
    StartGame();
    for (const char* answer : {"_rate", "_later"}) {
        FileStore().Delete("DIALOG_REVIEW");
        Open(DialogType::DialogReview);
        Tap(answer);
        EXPECT_EQ(FileStore().GetInt("DIALOG_REVIEW"), 1);
    }
    EXPECT_FALSE(IsShown("DialogReview"));
}
}
}
