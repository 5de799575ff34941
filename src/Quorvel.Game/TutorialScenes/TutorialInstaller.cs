using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

public sealed class TutorialInstaller : Installer
{
    public override void Install(Binder b)
    {
        b.BindAllOf<ITutorialKeyHandler>(typeof(TutorialInstaller).Assembly);
        b.Bind<TutorialModel>().OnlyFor<TutorialService, TutorialDataProvider>();
        b.Bind<TutorialDataProvider>().ToInterfaces();
        b.Bind<TutorialSceneObjectRegistry>().ToInterfaces();
        b.Bind<TutorialService>().ToInterfaces();
        b.Bind<TutorialPowerUpOffer>().ToSelfAndInterfaces();
        b.Bind<TutorialsSaveSection>().ToInterfaces();
    }
}
