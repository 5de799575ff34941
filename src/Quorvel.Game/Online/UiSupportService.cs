using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Online;

public static class SupportUiMessages
{
    public sealed record OpenSupport : IMessage;
}

/// <summary>Leads to the people who help players. Nothing installs it while there is nobody to ask.</summary>
public sealed class UiSupportService(IMessageHubService messageHub, IUiService ui) : IInitializable, IDisposable
{
    public void Initialize() =>
        messageHub.Subscribe<SupportUiMessages.OpenSupport>(_ => ui.OpenUi(UiViews.Catalogue.SupportPopup), this);

    public void Dispose() => messageHub.UnsubscribeAll(this);
}
