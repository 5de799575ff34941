namespace Quorvel.Performance;

/// <summary>Receives the start and end of each start-up step.</summary>
public interface IPerformanceTrackingHandler
{
    void StartTracking(string name);
    void TrackOperation(string name, string parentName);
    void FinishOperation(string name);
    void FinishTracking(string name);
}

/// <summary>Marks the start-up's steps for a profiler. This build has none.</summary>
public static class PerformanceTracker
{
    static readonly IPerformanceTrackingHandler handler = new MockPerformanceHandler();

    public static void StartTracking(string name) => handler.StartTracking(name);
    public static void TrackOperation(string name, string parentName = "") => handler.TrackOperation(name, parentName);
    public static void FinishOperation(string name) => handler.FinishOperation(name);
    public static void FinishTracking(string name) => handler.FinishTracking(name);

    sealed class MockPerformanceHandler : IPerformanceTrackingHandler
    {
        public void StartTracking(string name) { }
        public void TrackOperation(string name, string parentName) { }
        public void FinishOperation(string name) { }
        public void FinishTracking(string name) { }
    }
}
