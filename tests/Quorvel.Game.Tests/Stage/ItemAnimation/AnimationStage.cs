using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.ItemAnimation;

namespace Quorvel.Tests.ItemAnimation;

/// <summary>A game with only the templates of a test, and the module's own services.</summary>
sealed class AnimationStage : IDisposable
{
    readonly AssetFolder folder;

    public AnimationStage(params (string Name, string Content)[] templates)
    {
        folder = new([.. templates.Select(t => t.Name.EndsWith(".json")
            ? ($"resources/{t.Name}", t.Content)
            : ($"resources/{t.Name}.xml", $"<Template>{t.Content}</Template>"))]);
        Game = HeadlessHost.Start(folder.Options with { Assemblies = [typeof(GameMarker).Assembly] });
        StandaloneItemAnimation.Register();
    }

    /// <summary>Provides a template that plays these steps.</summary>
    public AnimationStage(string steps, string settings = "actionOnFinish=\"None\"") : this(("Item", Item(steps, settings))) { }

    public HeadlessHost Game { get; }

    public static string Item(string steps, string settings = "actionOnFinish=\"None\"", string name = "Item") =>
        $"<Object name=\"{name}\"><ItemAnimationContainer {settings}><animation>{steps}</animation></ItemAnimationContainer></Object>";

    public ItemAnimationContainer Make(string name = "Item") => Packaged.Load<SceneObject>(name)!.Clone().Get<ItemAnimationContainer>()!;

    public static TargetItem MakeTarget(TargetId id, System.Numerics.Vector3 position)
    {
        var target = new SceneObject("Target").Add<TargetItem>();
        target.Transform.Position = position;
        target.TargetId = id;
        return target;
    }

    public void Dispose()
    {
        Game.Dispose();
        folder.Dispose();
    }
}
