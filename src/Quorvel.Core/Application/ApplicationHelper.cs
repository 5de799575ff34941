namespace Quorvel.Core;

/// <summary>Describes the running build.</summary>
public static class ApplicationHelper
{
    public static bool IsWebGL => OperatingSystem.IsBrowser();
    public static bool IsEditor => false;
    public static bool IsDevelopmentBuild => false;
    public static bool HasDebugToolsEnabled => true;
}
