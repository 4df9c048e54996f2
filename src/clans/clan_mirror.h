#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "platform/services/database.h"
#include "platform/stage/single.h"
#include "server/clan_texts.h"
#include "state/clan.h"

/// A copy of what the server knows about the player's clan, while the home map is open. The clan's windows show it: see
/// ClanPage. If a value has no listener here, code that changes it on the server must change it here as well.
///
/// The members are `Puntos.clan.clmembers`, in the order in which the server reported them. The listeners only notice
/// who joins or leaves: changes of other members' names, ranks and ratings are read when the list of members is opened.
class ClanMirror : public Single<ClanMirror> {
public:
    /// A member who asks the clan for goods.
    struct Asker {
        std::string id;
        GiftRequest request;
    };
    /// What new members need: a level of the queen's chamber, a rating and, with `byRequest`, an officer's consent.
    struct Terms {
        int qc = 1, elo = ClanLimits::lowestElo;
        bool byRequest = false;

        static constexpr const char* keys[] = {"MinQC", "MinElo", "Any"};  ///< in the clan's record
        void Take(std::string_view key, const Data& value);
    };

    void Frame() override;

    /// The clan has been read, and the player is in it.
    bool Loaded() const { return loaded; }
    /// Grows with every change.
    int Changes() const { return changes; }
    /// Call it after changing the clan's data from outside, so that the windows show it.
    void Touch() { ++changes; }

    /// Reads the members' records again, since they may have changed.
    Handler ReadMembers();

    /// `nullptr` if there is no such member.
    static ClanMember* Find(std::string_view id);
    bool IsOnline(std::string_view id) const;
    /// Players who ask to join, and members who ask for a gift.
    const std::vector<ClanMember>& Requests() const { return requests; }
    const std::vector<Asker>& Askers() const { return askers; }

    /// What the members share, such as the clan's level, pool, perks and message, with the keys of "Upds".
    const Data& Upds() const { return upds; }
    /// One of these values as a number; 0 if it isn't one.
    int64_t Number(std::string_view key) const { return upds[key].Whole().value_or(0); }
    /// Call it when the player changes one of these values on the server: the change is shown at once, and not reported
    /// as news.
    void Foresee(std::string_view key, Data value);
    Terms terms;

    int Level() const;
    int Places() const { return ClanState::cllevelmember[Level()]; }
    bool Full() const;
    int Score() const;

    // --- For ClanStart ---
    void Begin(const Data& upds, const Terms& terms);
    /// Forgets the clan and stops listening to it.
    void End();

private:
    template <class Call>
    void TellParts(const Call& call) const;

    void Forget();
    Routine Hear();
    void HearMembers();
    void HearTogether();
    void HearRank();
    void HearRequests();

    void AddMember(const std::string& id, const Data& record);
    void GoOnline(const std::string& id, const Data& since);
    Routine DropSilent();
    void TakeUpds(const Data& now);
    void Publish();

    bool loaded = false;
    bool heard = false, inIt = false;  ///< members have been reported; the player is one of them
    int changes = 0, told = 0;
    Data upds;
    std::set<std::string, std::less<>> online;
    std::vector<ClanMember> requests;
    std::vector<Asker> askers;
    std::vector<Listener> listeners;
    std::pair<size_t, int> counted;  ///< number of members and score when the public entry was last checked
};
