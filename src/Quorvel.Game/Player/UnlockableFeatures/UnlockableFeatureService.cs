using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.UnlockableFeatures;

public static class UnlockableFeatureMessages
{
    public sealed record FeatureUnlocked(UnlockableFeatureConstant Feature) : IMessage;
}

/// <summary>The features that the player has unlocked.</summary>
public sealed class UnlockableFeatureModel
{
    public HashSet<UnlockableFeatureConstant> UnlockedFeatures { get; set; } = [];
}

public interface IUnlockableFeatureDataProvider
{
    bool IsFeatureUnlocked(UnlockableFeatureConstant featureToCheck);
}

public sealed class UnlockableFeatureDataProvider(UnlockableFeatureModel model) : IUnlockableFeatureDataProvider
{
    public bool IsFeatureUnlocked(UnlockableFeatureConstant featureToCheck) => model.UnlockedFeatures.Contains(featureToCheck);
}

public interface IUnlockableFeatureService
{
    void UnlockFeature(UnlockableFeatureConstant featureToUnlock);

    /// <summary>Replaces all unlocked features without publishing a message.</summary>
    void Update(IEnumerable<UnlockableFeatureConstant> features);
}

public sealed class UnlockableFeatureService(UnlockableFeatureModel model, IMessageHubService messageHub) : IUnlockableFeatureService
{
    public void UnlockFeature(UnlockableFeatureConstant featureToUnlock)
    {
        model.UnlockedFeatures.Add(featureToUnlock);
        messageHub.Publish(new UnlockableFeatureMessages.FeatureUnlocked(featureToUnlock));
    }

    public void Update(IEnumerable<UnlockableFeatureConstant> features) => model.UnlockedFeatures = [.. features];
}

sealed class UnlockedFeaturesProtoHandler(IUnlockableFeatureService features) : BaseProtoHandler<UnlockedFeaturesDto>
{
    protected override void Handle(UnlockedFeaturesDto message, bool isSocketPush) =>
        features.Update(UnlockableFeatureConverterService.Convert(message));
}

public sealed class UnlockableFeatureInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<UnlockableFeatureModel>().OnlyFor<UnlockableFeatureService, UnlockableFeatureDataProvider>();
        b.Bind<UnlockableFeatureService>().ToInterfaces();
        b.Bind<UnlockableFeatureDataProvider>().ToInterfaces();
        b.Bind<UnlockedFeaturesProtoHandler>().ToInterfaces();
    }
}
