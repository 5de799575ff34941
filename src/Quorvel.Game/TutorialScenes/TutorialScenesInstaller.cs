using Quorvel.Engine;

namespace Quorvel.TutorialScenes;

/// <summary>Binds what runs the lessons. What other features ask about them is bound by <c>TutorialInstaller</c>.</summary>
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
