using Quorvel.Engine;

namespace Quorvel.TutorialScenes;

/// <summary>Binds the classes that run tutorials. <c>TutorialInstaller</c> binds what other features need to know about them.</summary>
public sealed class TutorialScenesInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.BindAllOf<ITutorialKeyHandler>(typeof(TutorialScenesInstaller).Assembly);
        b.Bind<TutorialService>().ToInterfaces();
        b.Bind<TutorialPowerUpOffer>().ToSelfAndInterfaces();
        b.Bind<TutorialsSaveSection>().ToInterfaces();
    }
}
