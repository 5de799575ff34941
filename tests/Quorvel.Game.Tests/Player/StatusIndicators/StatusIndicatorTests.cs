using Quorvel.Core;
using Quorvel.Data;
using Quorvel.StatusIndicators;

namespace Quorvel.Tests.StatusIndicators;

public sealed class StatusIndicatorTests : MainScene
{
    static IStatusIndicatorDataProvider Indicators => Resolve<IStatusIndicatorDataProvider>();
    static IStatusIndicatorService Service => Resolve<IStatusIndicatorService>();

    static void Publish(int updates, string id) =>
        Resolve<IMessageHubService>().Publish(new StatusIndicatorMessages.UpdateStatusIndicatorMessage(IndicatorContext.Support, updates, id));

    [Fact]
    public void Updates_add_up_until_the_feature_clears_them()
    {
        Service.AddUpdate(IndicatorContext.Support, "letter", 2);
        Service.AddUpdate(IndicatorContext.Support, "letter", 3);
        Publish(1, "parcel");
        Assert.Equal((5, 1, 6), (
            Indicators.GetIndicatorAmount(IndicatorContext.Support, "letter"), Indicators.GetIndicatorAmount(IndicatorContext.Support, "parcel"),
            Indicators.CountUpdates(IndicatorContext.Support)));

        Publish(0, "parcel");
        Assert.Null(Indicators.GetIndicator(IndicatorContext.Support, "parcel"));
        Assert.Equal(5, Indicators.CountUpdates(IndicatorContext.Support));
    }

    [Fact]
    public void Only_the_given_parameters_are_marked_as_seen()
    {
        Service.ReplaceIndicator(new(IndicatorContext.QuestsDaily, StatusIndicatorVO.UnspecifiedId, 3, default, ["dq_win", "dq_kill", "dq_mana"]));
        Game.Do(() => Service.MarkAsSeen(IndicatorContext.QuestsDaily, ["dq_win", "dq_kill"]));

        var left = Indicators.GetIndicator(IndicatorContext.QuestsDaily)!;
        Assert.Equal(1, left.Updates);
        Assert.Equal(["dq_mana"], left.Parameters);
    }
}
