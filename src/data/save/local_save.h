// The local save: its text in the device's file store, with its checksum, its owner and the copies that are set aside.
// What one call writes is on disk together or not at all. Each save also lies in a spare file, which outlives the
// store.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Orvane::LocalSave {

// What is set aside of it
constexpr const char* damagedCopy = "orvane_player_data_local_damaged";
constexpr const char* replacedCopy = "orvane_player_data_local_replaced";

constexpr const char* stepsToCome = "steps_to_come";  // beside it: PlayerDataController::stepsToCome

std::string Text();                                      // empty: there is none
bool IsIntact();                                         // it has its checksum, or none was written beside it
void Write(std::string text, const std::string& owner);  // `owner` is an account's id
void MendFromSpare(const std::string& owner);            // what the store has damaged, lost or older

// What this device knows of the server's copy
double LastServerTimestamp();  // -1: none
void SetLastServerTimestamp(double timestamp);
void RememberUpload(std::string_view text);  // together with its write: a later one would not survive every kill
void ForgetUpload(std::string_view text);    // it was not sent
bool WasUploaded(std::string_view text);     // lately, by this device
// Whether the server's is this device's own, or no newer than what it has seen
bool KnowsServerSave(std::string_view text, double timestamp);

// Each account that plays on this device has a save of its own; the others' lie under their owners' ids.
bool BelongsToAnother(const std::string& account);
void SwitchTo(const std::string& account);
void TakeOver(const std::string& account);  // goes on with the save that is here, and leaves its owner a copy

// Keeps a text as NAME_1, NAME_2 ...: each text once, and never in place of another.
void SetAside(std::string_view name, const std::string& text);

// Whoever owns this device's save may be asked, once, whether a text that was set aside is the better one.
std::vector<std::string> NotYetOffered();
void EndOffer();  // of all of them
}
