using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Online;

public static class SupportUiMessages
{
    public sealed record OpenSupport : IMessage;
}

/// <summary>Opens the support popup. Not installed while there is no support.</summary>
public sealed class UiSupportService(IMessageHubService messageHub, IUiService ui) : IInitializable, IDisposable
{
    public void Initialize() =>
        messageHub.Subscribe<SupportUiMessages.OpenSupport>(_ => ui.OpenUi(UiViews.Catalogue.SupportPopup), this);

    public void Dispose() => messageHub.UnsubscribeAll(this);
}
