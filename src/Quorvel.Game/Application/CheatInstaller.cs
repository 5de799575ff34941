using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Application;

public sealed class CheatInstaller : Installer
{
    public override void Install(Binder b)
    {
        b.Bind<CheatService>().ToInterfaces();
        b.Bind<CheatModel>();
        b.Bind<GameSpeedService>();
    }
}
