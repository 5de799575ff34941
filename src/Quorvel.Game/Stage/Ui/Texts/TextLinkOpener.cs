using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Opens links that are tapped in the text on the same object.</summary>
public sealed class TextLinkOpener : Component, IPointerClick
{
    [Authored(From = Search.Self)] Text text = null!;
    IMessageHubService messageHub = null!;

    [Inject]
    internal void Inject(IMessageHubService messageHubService) => messageHub = messageHubService;

    public void OnPointerClick(PointerEvent e)
    {
        if (text.FindLink(e.Position) is { } link)
            messageHub.Publish(new OpenLinkMessage(link));
    }
}
