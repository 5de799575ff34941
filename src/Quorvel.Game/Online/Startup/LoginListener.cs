using Quorvel.Accounts;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Online;

/// <summary>Adopts the id of the account that has logged in as the player's own.</summary>
sealed class LoginListener(IMessageHubService messageHub, IPlayerService players, IAccountInfoService accounts) : IInitializable
{
    public void Initialize() => messageHub.Subscribe<NakamaAuthenticationChangedMessage>(OnAuthenticationChanged, this);

    void OnAuthenticationChanged(NakamaAuthenticationChangedMessage message)
    {
        if (message.Session is not { } session)
            return;
        players.SetOwnPlayerId(new PlayerId(session.UserId));
        accounts.Save(session.UserId);
    }
}
