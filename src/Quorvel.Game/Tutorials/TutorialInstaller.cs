using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tutorials;

public sealed class TutorialInstaller : Installer
{
    public override void Install(Binder b) => b.Bind<ITutorialDataProvider>().To<PlayedTutorials>();
}

/// <summary>Until there are tutorials, the game treats everybody as somebody who has played them all.</summary>
sealed class PlayedTutorials : ITutorialDataProvider
{
    public bool IsTutorialFinished(TutorialKeys key) => true;
    public bool IsTutorialRunning() => false;
    public bool IsTutorialRunning(TutorialKeys key) => false;
    public bool IsUiElementVisible(string key) => true;
}
