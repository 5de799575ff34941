using Quorvel.Debug;
using Quorvel.Engine;

namespace Quorvel.Tests.Debug;

public sealed class ArtBattleTestSceneTests
{
    [Fact]
    public void Scene_runs_without_errors_and_rejects_units_on_full_boards()
    {
        using var game = HeadlessHost.Start(new() { Assets = GameFiles.Assets, FirstScene = "ArtBattleTestScene", Assemblies = [typeof(GameMarker).Assembly] });
        game.RunUntil(() => Scenes.FindActive("Art")?.Get<ArtBattleTestScene>()?.UnitCount > 0, 20);
        var scene = Scenes.FindActive("Art")!.Get<ArtBattleTestScene>()!;
        Assert.Equal(4, scene.UnitCount);

        for (int i = 0; i < 80; i++)
            game.Step(0.1f);
        Assert.InRange(scene.MonsterCount, 6, 8);
        Assert.DoesNotContain("n/a", game.Touch.Find("Figures/Header/Text")!.Get<Text>()!.Content, StringComparison.Ordinal);

        game.Do(() =>
        {
            while (!scene.IsFullyOccupied)
                scene.SpawnUnit();
            scene.ToggleAscended();
            scene.PlayUnitMergeAnimation();
        });
        Assert.Equal(15, scene.UnitCount);
        for (int i = 0; i < 60; i++)
            game.Step(0.1f);
        game.Do(scene.ClearAll);
        for (int i = 0; i < 60; i++)
            game.Step(0.1f);
        Assert.Silent(game.Errors);

        game.Do(() =>
        {
            for (int i = 0; i < 16; i++)
                scene.SpawnUnit();
        });
        Assert.Contains("fully occupied", Assert.Single(game.Errors), StringComparison.Ordinal);
    }
}
