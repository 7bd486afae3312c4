// The inbox: posts with gifts on one tab, the news on the other.
#pragma once
#include "engine/ui/cell_list.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"
#include "ui/server_wait.h"

namespace Orvane {

class DialogInbox : public DialogModel {
public:
    void RefreshNoteCells();
    void RevealPost(int place) { _posts->Reveal(place); }

protected:
    void OnCreated() override;
    void OnOpened() override;
    void OnClosed() override;
    void OnFrame() override;

private:
    Task<> FetchPosts();
    void UpdateView();
    void RefreshContent();
    static void PostViewCheck();
    static void NoteViewCheck();

    std::optional<ServerWait> _fetch;
    size_t _ownPosts = 0;  // of the game itself, as shown

    std::string mailboxKey = "ui_button_post", noticeKey = "notice_tab_name";
    Ref<Text> _title;
    Ref<SelectTeam> _sg;
    std::vector<Ref<Node>> _pages;
    Ref<CellList> _posts, _notes;
    Ref<Node> _goNoMail;
    FIELDS_OF(DialogModel, mailboxKey, noticeKey, _title, _sg, _pages, _posts, _notes, _goNoMail)
};
}
