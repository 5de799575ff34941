using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.Graphics;

namespace Quorvel.Tests.Graphics;

public sealed class CameraTests
{
    [Fact]
    public void Camera_zooms_in_and_keeps_the_full_width_in_view_after_a_resize()
    {
        using var files = new AssetFolder(("Eye.xml", """
            <Template><Object name="Eye">
              <Camera orthographicSize="8"/><CameraScalerZoomIn zoomIncreaseAtStart="0.5" zoomDurationSeconds="1" zoomCurve="linear 0:1 1:0"/>
            </Object></Template>
            """), ("LaterEye.xml", """
            <Template><Object name="LaterEye"><Camera orthographicSize="8"/><CameraScalerZoomIn setStartPositionOnStart="false"/></Object></Template>
            """));
        using var game = HeadlessHost.Start(files.Options with { Assemblies = [typeof(GameMarker).Assembly] });
        var eye = game.Load<SceneObject>("Eye").Result!.Clone();
        float Seen() => eye.Get<Camera>()!.OrthographicSize;

        game.Frame();
        Assert.Equal(12, Seen());
        Screen.Set(540, 1920);
        Assert.Equal(24, Seen());
        var later = game.Load<SceneObject>("LaterEye").Result!.Clone();
        game.Frame();
        Assert.Equal(16, later.Get<Camera>()!.OrthographicSize);
        eye.Get<CameraScalerZoomIn>()!.ZoomIn();
        game.Frame(0.5f);
        Assert.Equal(20, Seen(), 4);
        game.Step(1);
        Assert.Equal(16, Seen());
        Screen.Set(1440, 1920);
        Assert.Equal(8, Seen());
    }
}
