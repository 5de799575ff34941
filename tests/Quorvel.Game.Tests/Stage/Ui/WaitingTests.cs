using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Tests.Ui;

/// <summary>Tests the popup queue and the blocking of input while a view loads.</summary>
public sealed class WaitingTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start();
    readonly MessageHubService hub = new(new CoreMessageHubMainChannel());
    readonly (IUiService Service, Calls Calls) ui = Calls.Of<IUiService>();

    public WaitingTests() => UiViews.Catalogue = new();

    public void Dispose() => game.Dispose();

    string Story(Func<object?[], object?> tell)
    {
        string story = string.Join(", ", ui.Calls.All.Select(call => $"{call.Name} {tell(call.Arguments)}".Trim()));
        ui.Calls.All.Clear();
        return story;
    }

    [Fact]
    public void Queued_popups_open_one_at_a_time_while_the_queue_is_enabled()
    {
        var tutorials = Calls.Of<ITutorialDataProvider>().Service;
        using var queue = new UiPopupQueueService(ui.Service, hub, tutorials);
        queue.Initialize();
        string[] names = ["first", "second"];
        var views = names.Select(_ => (IUiDefinition)new AssetReferenceUiDefinition()).ToArray();
        string Opened() => Story(arguments => names[Array.IndexOf(views, arguments[0])]);

        foreach (var view in views)
            hub.Publish(new PopupQueueMessages.QueuePopupMessage(view, UiLayers.Popups));
        Assert.Equal("", Opened());
        queue.SetEnabled(true);
        Assert.Equal("OpenUi first", Opened());

        ui.Calls.Raise(nameof(IUiService.UiClosed), views[0], UiLayers.Panels);
        Assert.Equal("", Opened());
        ui.Calls.Raise(nameof(IUiService.UiClosed), views[0], UiLayers.Popups);
        Assert.Equal("OpenUi second", Opened());
    }

    [Fact]
    public void Input_is_blocked_from_the_first_request_to_the_last_release()
    {
        using var blocker = new InteractionBlockService(hub, ui.Service, null!);
        blocker.Initialize();
        Assert.Equal("OpenUi", After(true, true, false));
        Assert.Equal("CloseUi", After(false));
        // An excess release does not affect the next request.
        Assert.Equal("OpenUi", After(false, true));

        string After(params bool[] requests)
        {
            foreach (bool show in requests)
                hub.Publish(new ShowInteractionBlockerMessage(show));
            return Story(_ => null);
        }
    }
}
