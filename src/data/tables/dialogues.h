// Groups of the dialogue table that the code asks for.
#pragma once

namespace Orvane::Dialogue {
// Each number must equal a group in the dialogue table's content: changing one side alone makes
// the code ask for other lines or for none.
constexpr int Greeting = 1, Fall = 2, Introduction = 3, Exercise = 4, Farewell = 5;
constexpr int MissionCard = 6, AutoBattle = 7, DailyGift = 8, Map = 9, Defeat = 10, TimeAway = 11;
// Numbers are skipped (12, 13, 15 and 17 here), so a group cannot be found by counting on from its
// neighbour.
constexpr int Merge = 14, Swap = 16, Dungeons = 18, SeasonPass = 19, Training = 20, Mastery = 21, AbilityStones = 22;
constexpr int FirstBow = 23, Rebirth = 24, Relics = 25, FirstDraw = 26, Costumes = 27, FirstMate = 28, FirstBoss = 29;
constexpr int FirstKing = 30, SecondKing = 31, EquipmentStones = 32, SeventhKing = 37, Masters = 38, MastersAgain = 39;
constexpr int PickUps = 52, Cards = 53, Clovers = 54;
constexpr int FirstTitle = 55, PointsToSpend = 56, DrawToPay = 57, GearToWear = 58, Mail = 59;
constexpr int MoreGear = 60, MoreDraws = 61, MorePoints = 62, GoldToTrain = 63, MoreGold = 64, Leap = 67, Rush = 68;
// 66 stands apart from 64 and 67 above.
constexpr int SleepOnIt = 66, SeventhCrown = 69, AbilityDamage = 70, EquipmentDungeon = 71, GemDungeon = 72;
constexpr int PaidBow = 73, DefeatWithGold = 74;
}
