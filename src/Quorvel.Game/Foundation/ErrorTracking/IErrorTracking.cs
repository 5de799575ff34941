namespace Quorvel.ErrorTracking;

/// <summary>Attaches key-value pairs to all later error reports.</summary>
public interface IErrorTrackingHandler
{
    void SetCustomKey(string key, string value);
}

/// <summary>Receives errors, and the log messages that preceded them.</summary>
public interface IErrorTrackingNetworkLogger
{
    /// <summary>False if everything is discarded, so that callers needn't format messages.</summary>
    bool IsCollecting => true;

    void LogMessage(string message);

    void LogException(Exception exception);
}
