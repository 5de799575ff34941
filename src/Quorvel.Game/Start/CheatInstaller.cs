using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Start;

public sealed class CheatInstaller : Installer
{
    public override void Install(Binder b)
    {
        b.Bind<CheatService>().ToInterfaces();
        b.Bind<CheatModel>();
        b.Bind<GameSpeedService>();
    }
}
