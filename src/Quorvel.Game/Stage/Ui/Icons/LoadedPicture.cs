using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A large picture that changes, and is loaded when it is first wanted. Until then the former one stays.</summary>
public sealed class LoadedPicture : Component
{
    [Authored(From = Search.Self)] Image image = null!;
    [Inject] readonly ISpriteProvider sprites = null!;
    string wanted = "";

    public void Show(string address) => Load(address).Forget();

    async Task Load(string address)
    {
        wanted = address;
        // An image without a picture is a white field.
        image.Enabled = image.Sprite is not null;
        var sprite = await sprites.GetAssetSpriteAdhoc(address);
        if (this.IsAlive() && wanted == address)
            (image.Sprite, image.Enabled) = (sprite, sprite is not null);
    }
}
