// Account linking: ties this device's game to the account of a sign-in provider, or moves the device to the game that
// such an account has already. Nothing here throws for a failure of server or network.
#pragma once
#include "logins.h"

namespace Orvane::LinkedAccount {

bool IsSignedIn();       // as far as this device knows
Task<> AskAgain();       // the server, to which game the signs lead
std::string Provider();  // of the account that is linked
bool LeadsBackHere();    // some provider's account still leads to this game, also when the device has signed out

Task<std::optional<ProviderIdentity>> SignIn(std::string provider);

struct Owner {
    bool hasSave = false;
    std::string nickname = {};
    int level = 0;
};
Task<std::optional<Owner>> FindOwner(ProviderIdentity identity);  // nothing: the server has not said

Task<bool> HijackLink(ProviderIdentity identity);  // also when it was another game's
Task<bool> UnlinkPlatform();

// From its next start on this device plays the identity's game. The save that it has now is then kept aside.
Task<bool> SetAsSecondaryDevice(ProviderIdentity identity);
void QuitForOtherAccount();

// The server has put another save in this account's place: the next start loads it, and this one is kept aside.
void MakeWayForSyncedSave();
}
