using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Flags;

public static class FeatureFlagsMessages
{
    public sealed record FeatureFlagsUpdated : IMessage;
}

public interface IFeatureFlagsService
{
    /// <summary>Restores the flags of the previous session.</summary>
    void Initialize();

    /// <summary>Replaces all flags: those missing from the new ones are off.</summary>
    void UpdateFeatureFlags(IReadOnlyDictionary<string, bool> featureFlags);
}

sealed class FeatureFlagsService(FeatureFlagsModel model, IMessageHubService messageHub) : IFeatureFlagsService
{
    public void Initialize() => model.Initialize();

    public void UpdateFeatureFlags(IReadOnlyDictionary<string, bool> featureFlags)
    {
        model.UpdateFeatureFlags(featureFlags);
        messageHub.Publish(new FeatureFlagsMessages.FeatureFlagsUpdated());
    }
}

sealed class FeatureFlagRequirementChecker(IFeatureFlagsDataProvider flags) : RequirementChecker<FeatureFlagRequirement>
{
    protected override bool Check(FeatureFlagRequirement requirement) =>
        requirement.FeatureFlags.TrueForAll(flags.IsFeatureFlagActive)
        && !requirement.InverseFeatureFlags.Exists(flags.IsFeatureFlagActive);
}

public sealed class FeatureFlagsInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<FeatureFlagsModel>().ToSelfAndInterfaces();
        b.Bind<FeatureFlagsService>().ToInterfaces();
    }
}
