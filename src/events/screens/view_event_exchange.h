// The page of the exchange: costumes by weapon class and part, which the hero tries on, and gems on a fifth tab.
#pragma once
#include "data/save/growth/skin_data_set.h"
#include "detail_event_costume.h"
#include "engine/ui/cell_list.h"
#include "engine/ui/puppet_view.h"
#include "event_view_base.h"
#include "events/season_exchange.h"
#include "ui/select_team.h"

namespace Orvane {

class ViewEventExchange : public EventViewBase {
public:
    void UpdateView() override;
    void GotoTab(int weaponID, int typeID);

    void ShowPreview(int id);
    void ShowDetail(const SeasonExchange::Offer& offer) { detail->SetData(offer); }
    void OnClickSkinBuy(const SeasonExchange::Offer& offer, SeasonExchange::BoughtAt place);

protected:
    void OnCreated() override;
    void OnShown() override;

private:
    bool IsGemPage() const;
    void ShowWhatIsWorn();
    void RefreshSkin();
    void UpdateSkinAmount();
    void OnClickGemBuy();
    void AfterPurchase();

    SkinDataSet::Worn listSelectSkinIdx{};  // what the preview wears, by section

    Ref<SelectTeam> selectWeapon, selectSection;
    Ref<Node> goSkinContent, goJewelContent;
    Ref<PuppetView> spineRole;
    Ref<Button> _reset;
    std::vector<Ref<Text>> arrTextAmount;
    Ref<CellList> listItem;
    Ref<DetailEventCostume> detail;
    Ref<Text> textGemReward;
    Ref<EventPriceKey> _buyGems;
    FIELDS_OF(EventViewBase, selectWeapon, selectSection, goSkinContent, goJewelContent, spineRole, _reset,
              arrTextAmount, listItem, detail, textGemReward, _buyGems)
};
}
