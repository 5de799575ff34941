using Quorvel.Application;
using Quorvel.Configuration;
using Quorvel.Data;
using Quorvel.Device;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Online;
using Quorvel.StateCharts;

namespace Quorvel.Tests.Online;

/// <summary>Tests which server is selected at the start.</summary>
public sealed class ServerSelectionTests : OnlineGame
{
    bool isOver;

    void Select()
    {
        var chart = StateChartFactory.Create(editor =>
        {
            var selection = StateChartHelper.AddState(Resolve<StateFactory>().Create<MobileServerSelectionState>(), editor);
            var end = editor.State("End");
            end.Entry(() => isOver = true);
            editor.Initial().Transition().Target(selection);
            selection.Transition().Target(end);
        });
        Hub.Subscribe<GameStateMessages.ChangeStateMessage>(message => chart.Trigger(message.StateEvent), this);
        Game.Do(chart.Start);
    }

    static SelectedServer Selected => Resolve<NetworkModel>().SelectedServer!;

    [Theory]
    [InlineData("soup.example", "bread.example", "soup.example", "")]
    [InlineData(null, ServerConfig.LocalUrl, ServerConfig.LocalUrl, ServerConfig.LocalId)]
    public void Server_named_in_the_environment_takes_precedence_over_the_last_one(string? named, string last, string url, string market)
    {
        Environment.SetEnvironmentVariable(DotEnvConfig.MASTER_SERVER_URL, named);
        Resolve<ISecureDataService>().Save(NakamaClientService.LastMasterUrlKey, last);
        Select();
        Game.RunUntil(() => isOver, 10);
        Environment.SetEnvironmentVariable(DotEnvConfig.MASTER_SERVER_URL, null);

        Assert.Equal((url, market), (Selected.MasterUrl, Selected.MarketId));
    }

    [Fact]
    public void Developer_chooses_the_server_if_none_is_known()
    {
        Resolve<ISecureDataService>().Save(NakamaClientService.LastMasterUrlKey, "http://old.example");
        Select();
        Game.RunUntil(() => Input.Script.Find("ServerSelectionPopup/Local") != null, 10);
        Game.Step(0.6f);
        Assert.False(isOver);

        Input.Script.Tap("ServerSelectionPopup/Local");
        Game.RunUntil(() => isOver, 10);
        Assert.Equal((ServerConfig.LocalUrl, true), (Selected.MasterUrl, Selected.IsLocalEnv));
    }
}
