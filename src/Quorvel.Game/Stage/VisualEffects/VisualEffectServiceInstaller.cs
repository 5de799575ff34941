using Quorvel.Engine;

namespace Quorvel.VisualEffects;

public sealed class VisualEffectServiceInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<VisualEffectService>().ToSelfAndInterfaces().Eager();
}

/// <summary>For scenes that name their installers themselves.</summary>
public sealed class VisualEffectServiceComponentInstaller : InstallerComponent
{
    public override void InstallBindings(Binder b) => b.Install<VisualEffectServiceInstaller>();
}
