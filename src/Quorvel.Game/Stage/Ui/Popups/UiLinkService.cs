using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <param name="LinkID">One of <see cref="Ui.LinkID"/>, or an address.</param>
public sealed record OpenLinkMessage(string LinkID) : IMessage;

public static class LinkID
{
    public const string
        LegalKey = "MC_LEGAL",
        TocKey = "MC_TOC",
        PrivacyKey = "MC_PRIVACY";
}

/// <summary>Opens web pages. Only http and https addresses are accepted, because links may come from external texts.</summary>
public sealed class UiLinkService(IMessageHubService messageHub) : IInitializable, IDisposable
{
    const string
        LegalUrl = "https://quorvel.example/legal",
        TermsAndConditionUrl = "https://quorvel.example/terms",
        PrivacyUrl = "https://quorvel.example/privacy";

    static readonly Dictionary<string, string> links = new()
    {
        [LinkID.LegalKey] = LegalUrl,
        [LinkID.TocKey] = TermsAndConditionUrl,
        [LinkID.PrivacyKey] = PrivacyUrl,
    };

    public void Initialize() => messageHub.Subscribe<OpenLinkMessage>(OnOpenLink, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    static void OnOpenLink(OpenLinkMessage message)
    {
        string address = links.GetValueOrDefault(message.LinkID, message.LinkID);
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            return;
        CoreLogger.Info(LoggerGame.Game_Ui, $"Opening Url: {uri.AbsoluteUri}");
        App.OpenUrl(uri.AbsoluteUri);
    }
}
