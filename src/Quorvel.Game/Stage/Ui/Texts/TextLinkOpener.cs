using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Makes the links in the text beside it work.</summary>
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
