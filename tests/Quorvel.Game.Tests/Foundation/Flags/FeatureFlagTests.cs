using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Flags;
using Quorvel.Records;

namespace Quorvel.Tests.Flags;

public sealed class FeatureFlagTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start();

    public void Dispose() => game.Dispose();

    static (FeatureFlagsModel Model, FeatureFlagsService Service) Start()
    {
        var model = new FeatureFlagsModel();
        var service = new FeatureFlagsService(model, new MessageHubService(new CoreMessageHubMainChannel()));
        service.Initialize();
        return (model, service);
    }

    [Fact]
    public void Flags_are_restored_at_the_next_start()
    {
        Start().Service.UpdateFeatureFlags(
            new Dictionary<string, bool> { ["videoads"] = true, ["ChangeEmail"] = true, ["Removeusername"] = false });
        var (model, service) = Start();

        Assert.True(model.IsFeatureFlagActive(FeatureFlags.Videoads));
        Assert.Equal(
            [true, false, false],
            new FeatureFlagRequirement[] { new(["ChangeEmail"], ["Removeusername"]), new(["Removeusername"], []), new([], ["Videoads"]) }
                .Select(new FeatureFlagRequirementChecker(model).Check));

        service.UpdateFeatureFlags(new Dictionary<string, bool>());
        Assert.False(Start().Model.IsFeatureFlagActive(FeatureFlags.Videoads));
    }

    [Fact]
    public void Damaged_flags_are_all_off()
    {
        Prefs.Set("FeatureFlags", "[1, 2");
        Assert.Empty(Start().Model.GetFeatureFlags());
    }
}
