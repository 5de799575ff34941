namespace Quorvel.ErrorTracking;

/// <summary>Facts that go with every later report of an error.</summary>
public interface IErrorTrackingHandler
{
    void SetCustomKey(string key, string value);
}

/// <summary>What led to an error, and the error itself.</summary>
public interface IErrorTrackingNetworkLogger
{
    /// <summary>False: nobody reads it, and the log need not even put the texts together.</summary>
    bool IsCollecting => true;

    void LogMessage(string message);

    void LogException(Exception exception);
}
