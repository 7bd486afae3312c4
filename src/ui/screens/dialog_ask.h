// The question with yes and no that every feature asks before it spends something.
//
//   DialogAsk& ask = DialogAsk::Get();
//   ask.SetTitle(title).SetCotentText(question).SetOnEventOK([] { Reset(); }, yes).SetOnEventNO(DialogAsk::Leave, no);
//   ask.Open();
//   ask.ShowCostRect(CurrencyType::GEM, "1,200");   // after opening, which hides both boxes
//
// Neither button closes it: the callbacks do.
#pragma once
#include "data/save/currency_type.h"
#include "ui/dialog_model.h"

namespace Orvane {

// What the player is asked before something that he has raised is reset for gems.
struct ResetQuestion {
    struct Refund {
        std::string captionKey;
        CurrencyType currency;
        uint64_t amount;
    };

    std::string titleKey;
    std::string text;  // in the player's language already
    std::string agreeKey;
    uint64_t gems = 0;
    std::optional<Refund> refund = {};
};

class DialogAsk : public DialogModel {
public:
    static DialogAsk& Get();
    static void Leave() { Get().Close(); }  // the answer that does nothing
    static void AskToReset(const ResetQuestion& question, std::function<void()> reset);

    DialogAsk& SetTitle(const std::string& text);
    DialogAsk& SetCotentText(const std::string& text);
    // Without a callback there is no such button.
    DialogAsk& SetOnEventOK(std::function<void()> eventOK, const std::string& text);
    DialogAsk& SetOnEventNO(std::function<void()> eventNo, const std::string& text);

    DialogAsk& ShowCurrencyRect(const std::string& desc, CurrencyType currencyType, const std::string& amount);
    DialogAsk& ShowCostRect(CurrencyType currencyType, const std::string& amount);

protected:
    void OnOpened() override;

private:
    Ref<Text> _title, dialogContentText;
    Ref<Button> buttonPositive, buttonNegative;
    Ref<Node> currencyRect, costRect;  // what the player has, and what it costs
    Ref<Text> currencyDesc, currencyAmount, costAmount;
    Ref<Image> currencyIcon, costIcon;
    FIELDS_OF(DialogModel, _title, dialogContentText, buttonPositive, buttonNegative, currencyRect, costRect,
              currencyDesc, currencyAmount, costAmount, currencyIcon, costIcon)
};
}
