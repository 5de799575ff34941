using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>Generates names like those that players choose.</summary>
public static class BotNameGenerator
{
    const string HashLetters = "abcdef0123456789";

    static readonly string[] adjectives =
    [
        "Brave", "Clever", "Witty", "Fierce", "Swift", "Mighty", "Shadow", "Invisible", "Sly", "Bold", "Daring", "Lucky", "Fearless",
        "Valiant", "Noble", "Proud", "Steadfast", "Vigilant", "Wise", "Zealous",
    ];

    static readonly string[] nomens =
    [
        "Penguin", "Lion", "Tiger", "Eagle", "Hawk", "Salmon", "Bear", "Wolf", "Panther", "Dolphin", "Turtle", "Rabbit", "Fox", "Falcon",
        "Cheetah", "Butterfly", "Sparrow", "Owl", "Shark", "Zebra", "Apple", "Banana", "Carrot", "Dumpling", "Eclair", "Falafel", "Grapes",
        "Honey", "IceCream", "Jelly", "Kiwi", "Lemon", "Mango", "Noodle", "Olive", "Pepper", "Quinoa", "Raspberry", "Strawberry", "Tomato",
        "Udon", "Vanilla", "Walnut", "Xigua", "Yam", "Zucchini",
    ];

    static readonly string[] connectors = [" ", "-", "_", "."];

    static readonly string[] typicalPlayerNames =
    [
        "Momo", "xXNightcapXx", "Grandma Lotte", "pancake77", "NoSleepNils", "Ziggy", "tea_and_toast", "Marla", "Captain Crumb", "FastFreddy",
        "lilou", "JustOneMore", "Oskar92", "Queen Bee", "toastmaster", "Ravenna", "Bubbles", "Don Biscotti", "Kiki-", "mr.whiskers",
        "Lady Marmalade", "8bitBen", "Snoozer", "Paprika", "Tuna Turner", "hedgehog12", "Mimi", "Sir Loin", "Nightowl_3", "Yuki",
        "Professor Plum", "LeftyLou", "Crouton", "Aurora", "dad of three", "Pickles", "Tomasz", "MissMuffin", "Ollie", "greengoblet",
        "Waffle Iron", "Juno", "Bogdan", "SoupDragon", "Elif", "rainy.day", "Hazel", "TwoLeftFeet", "Nacho Libretto", "Pip", "Sundae Driver",
        "Freya", "GGwizard", "Bento", "Lars the Loud", "cinnamon_bun", "Rook", "Teodora", "AfkAgain", "Button", "MegaMats", "Saffron", "Jojo21",
        "Old Spoon", "Clementine", "Vik", "Peppermint Pat", "Luca.B", "Nana", "Ketchup Kid", "Isla", "Doctor Dill", "BlueKettle", "Rosalie",
        "HannesH", "Turnip Tom", "kawaii_kale", "Benji", "Sleepy Sam", "Marzipan", "4leafclover", "Agnes", "Big Radish", "Noor", "TheRealGus",
        "Cocoa", "Winnie", "JamJar", "Emil-5", "Truffle",
    ];

    public static string GenerateName() => Rnd.Value switch
    {
        <= 0.2f => $"Player {GenerateRandomHash(8)}",
        <= 0.4f => Compose(Pick(adjectives), Pick(nomens), Pick(connectors)),
        _ => Pick(typicalPlayerNames),
    };

    public static string GenerateRandomHash(int length) => string.Create(length, 0, static (letters, _) =>
    {
        for (var i = 0; i < letters.Length; i++)
            letters[i] = HashLetters[Rnd.Range(0, HashLetters.Length)];
    });

    static string Compose(string adjective, string nomen, string connector) => adjective + connector + nomen;
    static string Pick(string[] from) => from[Rnd.Range(0, from.Length)];
}
