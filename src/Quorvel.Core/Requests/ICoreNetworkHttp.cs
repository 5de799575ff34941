namespace Quorvel.Core;

/// <summary>The status code is null if there was no response.</summary>
public sealed record HttpResponse(int? StatusCode, string Body);

public delegate void HttpSuccessCallback<in TReturnType>(TReturnType result, HttpResponse response);

public delegate void HttpErrorCallback(string errorMessage, HttpResponse response);

public interface ICoreNetworkHttp
{
    void Put<TPayload, TReturnType>(
        TPayload payload,
        string url,
        HttpSuccessCallback<TReturnType> onSuccess,
        HttpErrorCallback onError,
        IReadOnlyDictionary<string, List<string>> headers);
}
