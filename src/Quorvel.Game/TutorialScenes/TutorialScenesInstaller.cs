using Quorvel.Engine;

namespace Quorvel.TutorialScenes;

/// <summary>What teaches. What others ask and tell about tutorials lies far below.</summary>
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
