using Quorvel.Engine;

namespace Quorvel.TutorialScenes;

/// <summary>What teaches. What others ask and tell about tutorials lies far below.</summary>
public sealed class TutorialScenesInstaller : Installer
{
    public override void Install(Binder b) => b.Bind<TutorialsSaveSection>().ToInterfaces();
}
