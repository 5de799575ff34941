using Quorvel.Engine;

namespace Quorvel.Tutorials;

public sealed class TutorialInstaller : Installer
{
    public override void Install(Binder b)
    {
        b.Bind<TutorialModel>().OnlyFor<TutorialService, TutorialDataProvider>();
        b.Bind<TutorialDataProvider>().ToInterfaces();
        b.Bind<TutorialService>().ToInterfaces();
    }
}
