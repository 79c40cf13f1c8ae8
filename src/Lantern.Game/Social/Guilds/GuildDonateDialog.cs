/*
 * Sends donations of soul stones or gems, and keeps both rows up to date. Refresh fills the rows,
 * again after each inventory change, because the price may no longer be payable. Donate only sends
 * the request; the server's guild experience message then releases the waiting buttons.
 */
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Lantern.Game.Role;

namespace Lantern.Game.Social;

/// <summary>Lists the possible donations to the guild, with their price and what the guild and the member get for them.</summary>
public sealed class GuildDonateDialog : BaseDialog<GuildDonateDialog>
{
    CostRow soulStones = null!;
    CostRow gems = null!;

    protected override void SetUp()
    {
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => Refresh());
        ServerMsgManager.GetInstance().On(Messages.GuildExp, _ =>
        {
            // Checked before the buttons are released, since the sound depends on their waiting
            // state. A message that arrives while neither button waits plays nothing.
            if (soulStones.Button.IsWaitingForAnswer || gems.Button.IsWaitingForAnswer)
                AudioManager.GetInstance().PlayOnce(SoundNumber.Coin);
            soulStones.Button.StopWaitingForAnswer();
            gems.Button.StopWaitingForAnswer();
        });
    }

    protected override void Refresh()
    {
        Show(soulStones, GuildDonation.OfSoulStones, ObtainType.SpriteStone);
        Show(gems, GuildDonation.OfGems, ObtainType.Gem);
    }

    static void Show(CostRow row, GuildDonation donation, ObtainType currency)
    {
        // The price depends on the role's level. Without a local role state, level 1 is used.
        var price = new Price(currency, donation.Price(RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value ?? 1));
        row.Show($"{price} · {Word($"每天{donation.TimesPerDay}次")}", $"{Word("公会经验")} +{donation.Exp} · {CoinName} +{donation.Coins}", price.CanPay);
    }

    static string CoinName => ScriptObjectManager.GetInstance().GetItemTemplate(GuildDonation.CoinItem)?.GetName() ?? "";

    static void Donate(GuildDonation donation) => Request(Messages.GuildDonation, donation.Id);

    protected override Node Build() => Window("捐献", Column(
        soulStones = CostRow(PrimaryButton("捐献", static () => Donate(GuildDonation.OfSoulStones)).PausesAfterTap()),
        gems = CostRow(Button("捐献", static () => Donate(GuildDonation.OfGems)).PausesAfterTap())));
}
