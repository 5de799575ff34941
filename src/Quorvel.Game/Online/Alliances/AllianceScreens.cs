using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

static class AllianceScreens
{
    /// <summary>Asks for confirmation before an irreversible action.</summary>
    public static void Ask(this IMessageHubService messageHub, string headline, string message, Action onYes, string no = LocaKeys.Base.Generic.Cancel) =>
        messageHub.Publish(new ConfirmationMessages.ShowConfirmationMessage(
            Loca.GetText(headline), message, Loca.GetText(LocaKeys.Base.Generic.Yes), Loca.GetText(no), onYes, CancelAction: null));

    public static void UpdateNavigation(this IMessageHubService messageHub, string title, Action goBack) =>
        messageHub.Publish(new UiMessages.UpdateNavigationBar(Loca.GetText(title), goBack));

    /// <summary>The player's name, escaped so that it can't change the label's formatting.</summary>
    public static string GetShownName(this PlayerInfoVO player) => Text.Escape(player.Name ?? "");

    public static string GetMemberCount(this IAllianceDataProvider alliances, int members) =>
        $"{members}/{alliances.GetAllianceConfigurationDefinition().MaxMembersCount}";
}
