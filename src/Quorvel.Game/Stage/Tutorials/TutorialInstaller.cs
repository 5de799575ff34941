using Quorvel.Engine;

namespace Quorvel.Tutorials;

/// <summary>What everybody may ask about tutorials.</summary>
public sealed class TutorialInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<TutorialModel>();
        b.Bind<TutorialDataProvider>().ToInterfaces();
        b.Bind<TutorialSceneObjectRegistry>().ToInterfaces();
    }
}
