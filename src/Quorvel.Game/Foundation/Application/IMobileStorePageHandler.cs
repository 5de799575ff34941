namespace Quorvel.Application;

public interface IMobileStorePageHandler
{
    void OpenStorePage();

    /// <summary>The store decides whether the player is really asked.</summary>
    void ShowRating();
}
