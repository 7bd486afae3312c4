// The collection of mates: every kind by its region, as a silhouette until the player has met it, and the elements.
#pragma once
#include "engine/ui/cell_list.h"
#include "mate_collection_group.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class DialogMateCollections : public DialogModel {
protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    static bool CheckSSSMate();  // the player owns one

    void InitMateView();
    void UpdateMateView();
    void UpdateElementView();

    std::vector<Ref<MateCollectionGroup>> collectionGroups;

    Ref<SelectTeam> tabGroup;
    Ref<Node> mateRoot, elemRoot, _shelves;
    Ref<Text> countMateText;
    Ref<CellList> mateElementScrollRoot;
    FIELDS_OF(DialogModel, tabGroup, mateRoot, elemRoot, _shelves, countMateText, mateElementScrollRoot)
};
}
