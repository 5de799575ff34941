using Quorvel.Engine;

namespace Quorvel.Tutorials;

/// <summary>Binds what any part of the game may query about tutorials.</summary>
public sealed class TutorialInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<TutorialModel>();
        b.Bind<TutorialDataProvider>().ToInterfaces();
        b.Bind<TutorialSceneObjectRegistry>().ToInterfaces();
    }
}
