using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The camera that shows the world behind the screens, for those that place something beside a thing in it.</summary>
public sealed class WorldCameraModel
{
    /// <summary>The main camera, until somebody sets another one or it goes with its scene.</summary>
    public Camera? WorldCamera { get => field = field.Alive() ?? Cameras.Main; set; }
}
