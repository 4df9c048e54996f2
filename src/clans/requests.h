#pragma once

#include <string>
#include <vector>

#include "clans/clan_part.h"
#include "platform/services/database.h"
#include "state/clan.h"

/// Requests to join a clan, and invitations. A player whose request was accepted joins at once if the home map is open;
/// invitations are listed in the social window.
class JoinRequests : public ClanPart {
public:
    void Entered() override;
    /// Shows a "!" while there are requests to join the player's clan.
    void Changed() override;
    /// Listens for invitations and accepted requests. The player joins the first clan that has accepted them and still
    /// has a place.
    void Alone() override;

    /// Clans that have invited the player.
    const std::vector<ClanInvite>& Invitations() const { return clinv; }

private:
    Handler CheckReqsAccepted();
    Handler ReadInvitations(Data notices);
    void Forget();

    Listener accepted, invited;
    std::vector<std::string> clans;  ///< that have accepted the player and weren't tried yet
    std::vector<ClanInvite> clinv;
    bool checking = false;
};

/// The officers' list of players who ask to join.
class RequestPanel : public ClanPage {
public:
    void ClickReqBT();
    static Handler ClickReqAccept(std::string id);
    static Handler ClickReqReject(std::string id);

protected:
    void Show() override;
};

/// The officers' window from which a player is invited by name.
class InvitePanel : public Component {
public:
    void Created() override;

    void ClickInvite();
    Handler Invite(std::string name);
    Handler ConfirmInvite();

private:
    void Tell(const std::string& tip, const std::string& id = "");

    std::string playertoinviteid;  ///< empty until a player with the typed name was found
};

/// The list of clans that have invited a player who has none.
class Invitations : public ClanPage {
public:
    static Handler ClickReject(std::string clan);

protected:
    void Show() override;
};
