using Quorvel.Announcements;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.Tests.MainMenu;
using Quorvel.Ui;

namespace Quorvel.Tests.Announcements;

public sealed class QuickUnitSwapTests : MenuGame
{
    [Fact]
    public void Tapping_a_card_replaces_it_with_the_new_hero()
    {
        Start(tokens: 60, claimed: 60);
        string[] ids = ["unit_archer", "unit_hunter", "unit_frost", "unit_sentry", "unit_banner", "unit_vampire"];
        UnitDefinition[] units = [.. ids.Select(Resolve<IGameDefinitionDataProvider>().Get<UnitDefinition>)];
        Game.Do(() =>
        {
            for (int place = 0; place < 5; place++)
                Resolve<IDeckService>().ChangeUnitInSlot(units[place], place);
            Resolve<IUiService>().Open(new QuickUnitSwapPopupData(units[5]));
        });
        RunUntilActive("QuickUnitSwapPopup/Go");

        Tap("QuickUnitSwapPopup/Go");
        RunUntilActive("QuickUnitSwapPopup/Hint");
        Tap("BattleTabPanel/Deck/DeckCard[2]");

        Assert.Null(Game.Touch.Find("QuickUnitSwapPopup"));
        Assert.Equal([units[0], units[1], units[5], units[3], units[4]], Resolve<IDeckDataProvider>().GetDeck().GetOccupiedSlots());
    }
}
