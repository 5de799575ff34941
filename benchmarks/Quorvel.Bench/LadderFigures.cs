using System.Numerics;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Bench;

/// <summary>Measures the campaign's map, where monsters stroll, then the arena ladder: at rest, and while scrolling through all of its arenas.</summary>
static class LadderFigures
{
    const int Frames = 300, WarmUp = 150;

    /// <summary>Enough for the middle of the ladder.</summary>
    const int Trophies = 2000;
    const float Speed = 60;

    public static void Measure()
    {
        using var game = new GameInWindow();
        game.PlayUntil(() => Scenes.FindActive("BattleHudPanel") != null);
        game.Play(WarmUp);
        Scenes.Active.Container!.Resolve<IMessageHubService>().Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.EnterMainMenuState));
        game.PlayUntil(() => Scenes.Active.Name == "MainMenuContextScene");
        game.Play(WarmUp);
        game.Measure("ladder.map", Frames);

        Scenes.Active.Container!.Resolve<IResourceService>().ModifyResource(ResourceIds.Trophies, Trophies);
        Scenes.Active.Container!.Resolve<IUiService>().OpenUi(UiViews.Catalogue.ArenaLadder);
        game.PlayUntil(() => Scenes.FindActive("ArenaLadder") is not null);
        game.Play(WarmUp);
        game.Measure("ladder.rest", Frames);

        List<ScrollView> scrolls = [];
        Scenes.FindActive("ArenaLadder")!.FindAll(scrolls);
        var way = -Speed;

        // A first pass isn't measured, as rows keep the memory for the longest content that they have shown.
        for (var i = 0; i < 2 * Frames; i++)
        {
            Scroll();
            game.Play(1);
        }

        game.Measure("ladder.scroll", 2 * Frames, Scroll);

        void Scroll()
        {
            if (scrolls[0].NormalizedPosition.Y is < 0.05f or > 0.95f)
                way = scrolls[0].NormalizedPosition.Y < 0.5f ? -Speed : Speed;
            scrolls[0].Content!.AnchoredPosition += new Vector2(0, way);
        }
    }
}
