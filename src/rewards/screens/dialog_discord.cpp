#include "dialog_discord.h"

#include "backend/environment.h"
#include "core/texts.h"
#include "rewards/gifts.h"
#include "settings/screens/dialog_settings.h"
#include "ui/dialog_manager.h"

namespace Orvane {
COMPONENT(DialogDiscord)

void DialogDiscord::OnCreated() {
    _visit->OnClick([this] { OnClick(); });
}

void DialogDiscord::OnOpened() {
    _txtDiscordgemCnt->Set(Utils::GetThousandCommaText(Gifts::CommunityGems()));

    bool hasPage = !Environment::Get().communityUrl.empty();
    _desc->SetKey(hasPage ? "community_desc" : "community_desc_no_page");
    _visit->_label->SetKey(hasPage ? "button_go" : "button_claim");
}

void DialogDiscord::OnClick() {
    Close();
    if (!Gifts::CollectCommunityGift()) return;

    if (DialogManager::IsOpened(DialogType::DialogSettings))
        DialogManager::Instance()->GetDialog<DialogSettings>(DialogType::DialogSettings)->UpdateView();
}
}
