/*
 * Leaves links in a folder and takes them back one by one, oldest first, until an empty string
 * says that none is left.
 */
#include "core/app/left_links.h"

#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

namespace Orvane {
namespace {
namespace fs = std::filesystem;

TEST(LeftLinks, AreTakenOnceInTheirOrderAndNothingElseIs) {
    std::string folder = testing::TempDir() + "left_links_" + std::to_string(getpid());
    EXPECT_FALSE(LeaveLink(folder, "nowhere"));
    EXPECT_EQ(TakeLink(folder), "");

    // These four hold the numbers 0 to 3 and are no links to take: a folder, a pipe, a mebibyte of
    // text, an unfinished name.
    fs::create_directories(folder + "/1.link/below");
    ASSERT_EQ(mkfifo((folder + "/0.link").c_str(), 0600), 0);  // reading it would never end
    std::ofstream(folder + "/2.link") << std::string(1 << 20, '?');
    std::ofstream(folder + "/3.link.new") << "half a li";
    EXPECT_TRUE(LeaveLink(folder, "first"));
    EXPECT_TRUE(LeaveLink(folder, std::string(100'000, 'a')));
    EXPECT_TRUE(LeaveLink(folder, "last"));

    EXPECT_EQ(TakeLink(folder), "first");
    EXPECT_EQ(TakeLink(folder).size(), 100'000u);
    EXPECT_EQ(TakeLink(folder), "last");
    EXPECT_EQ(TakeLink(folder), "");
    fs::remove_all(folder);
}
}
}
