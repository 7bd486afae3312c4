/*
 * Lists the posts on one tab and the notices on the other, and keeps the notification marks of
 * both up to date. Opening draws what is already held and then asks the server, whose answer comes
 * back through OnUpdatePosts and redraws the posts. While the dialog is open, each frame compares
 * the number of local posts with the number last drawn, so a post that the game adds meanwhile
 * appears without a fetch.
 */
#include "dialog_inbox.h"

#include "backend/network_manager.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "inbox/notices.h"
#include "inbox/post_handler.h"
#include "part_note.h"
#include "part_post.h"

namespace Orvane {
COMPONENT(DialogInbox)

namespace {
constexpr int PostsTab = 1;
}

void DialogInbox::OnCreated() {
    Hear(PostHandler::Instance()->OnUpdatePosts, [this] { UpdateView(); });
    Hear(_sg->onSelect, [this](int) { RefreshContent(); });
    _sg->SetPages(_pages);
}

void DialogInbox::OnOpened() {
    _sg->SelectSilently(PostsTab);
    RefreshContent();
    RefreshNoteCells();

    // The game's own posts do not wait for the server.
    UpdateView();
    if (Utils::NetWorkCheck(/*showDialog=*/true)) FetchPosts();
}

Task<> DialogInbox::FetchPosts() {
    constexpr float answerSeconds = 8;
    ServerWait wait(answerSeconds, "exit_save_desc2");
    // Kept in the dialog so that closing it can end the wait while the answer is still due.
    _fetch = wait;
    if (co_await PostHandler::Instance()->UpdatePosts())
        wait.End();
    else
        wait.Fail();
}

void DialogInbox::OnClosed() {
    if (_fetch) _fetch->End();
    NoteViewCheck();
    PostViewCheck();
}

void DialogInbox::OnFrame() {
    const auto& ownPosts = PlayerDataController::Instance()->GetPlayerData().localPostList;
    // A claim changes this number too, but its redraw through OnUpdatePosts has then updated
    // _ownPosts, so nothing is drawn twice.
    if (!IsOpened() || ownPosts.size() == _ownPosts) return;

    // What the game has sent itself lies below all others, which stay where they are.
    int known = _posts->Count();
    UpdateView();
    // With 4 rows before and 5 after, only row 4 is visited; if the list has shrunk, none is. A
    // post may have no cell at the moment and is then skipped.
    for (int post = known; post < _posts->Count(); ++post)
        if (Node* row = _posts->CellOf(post)) Touches::Get().Startle(*row);
}

void DialogInbox::RefreshContent() { _title->SetKey(_sg->Selected() == PostsTab ? mailboxKey : noticeKey); }

void DialogInbox::UpdateView() {
    // The event is heard from creation on, also while the dialog is closed. Nothing is lost by
    // returning, as OnOpened draws the list anew.
    if (!IsOpened()) return;

    auto posts = PostHandler::AllPosts();
    _ownPosts = PlayerDataController::Instance()->GetPlayerData().localPostList.size();

    // Has to be asked before the next statement, which moves the posts away.
    _goNoMail->SetActive(posts.empty());
    _posts->Show<PartPost>(std::move(posts), [](PartPost& row, const ResPacketGetPostData& post) { row.Init(post); });
    PostViewCheck();
}

void DialogInbox::RefreshNoteCells() {
    std::vector<NoteSpecData> newestFirst;
    for (auto* note : SpecDataController::Instance()->GetNoteSpecDatas()) newestFirst.push_back(*note);
    // The tables are taken to list the oldest notice first.
    std::ranges::reverse(newestFirst);

    _notes->Show<PartNote>(std::move(newestFirst), [](PartNote& row, const NoteSpecData& note) { row.Init(note); });
    NoteViewCheck();
}

void DialogInbox::PostViewCheck() {
    MainController::Instance()->SetNotification(NotificationPath::Inbox, PostHandler::HasMail());
}

void DialogInbox::NoteViewCheck() {
    MainController::Instance()->SetNotification(NotificationPath::Notices, Notices::HasNews());
}
}
