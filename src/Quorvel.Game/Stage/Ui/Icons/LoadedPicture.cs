using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A large picture that is loaded on demand. Until then the previous one stays.</summary>
public sealed class LoadedPicture : Component
{
    [Authored(From = Search.Self)] Image image = null!;
    [Inject] readonly ISpriteProvider sprites = null!;
    string wanted = "";

    public void Show(string address) => Load(address).Forget();

    async Task Load(string address)
    {
        wanted = address;
        // An image without a sprite is drawn as a white rectangle.
        image.Enabled = image.Sprite is not null;
        var sprite = await sprites.GetAssetSpriteAdhoc(address);
        if (this.IsAlive() && wanted == address)
            (image.Sprite, image.Enabled) = (sprite, sprite is not null);
    }
}
