namespace Quorvel.ErrorTracking;

/// <summary>Facts that go with every later report of an error.</summary>
public interface IErrorTrackingHandler
{
    void SetCustomKey(string key, string value);
}

/// <summary>What led to an error, and the error itself.</summary>
public interface IErrorTrackingNetworkLogger
{
    void LogMessage(string message);

    void LogException(Exception exception);
}
