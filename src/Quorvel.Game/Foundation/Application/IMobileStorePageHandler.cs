namespace Quorvel.Application;

public interface IMobileStorePageHandler
{
    void OpenStorePage();

    /// <summary>Requests a rating prompt; the store decides whether to show it.</summary>
    void ShowRating();
}
