using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.Tests.TutorialScenes;

public sealed class RegistryTests
{
    [Fact]
    public void Reassigned_key_survives_the_removal_of_its_previous_object()
    {
        using var game = HeadlessHost.Start();
        var registry = new TutorialSceneObjectRegistry(Calls.Of<IMessageHubService>().Service);
        SceneObject first = new("first"), second = new("second");
        registry.AddUiElement("0", "eggs", first);
        registry.AddUiElement("0", "eggs", second);
        Assert.Equal([first, second], registry.GetUiGroupElements("eggs"));

        registry.RemoveUiElement("0", "eggs", first);
        Assert.Same(second, registry.GetUiElement("0"));
        Assert.Equal([second], registry.GetUiGroupElements("eggs"));

        EngineObject.DestroyNow(second);
        Assert.Null(registry.GetUiElement("0"));
        Assert.Empty(registry.GetUiGroupElements("eggs")!);
    }
}
