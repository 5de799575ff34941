using Quorvel.Engine;

namespace Quorvel.VisualEffects;

public sealed class VisualEffectServiceInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<VisualEffectService>().ToSelfAndInterfaces().Eager();
}

/// <summary>For scenes that list their installers as components.</summary>
public sealed class VisualEffectServiceComponentInstaller : InstallerComponent
{
    public override void InstallBindings(Binder b) => b.Install<VisualEffectServiceInstaller>();
}
