namespace Lantern.LocalServer.Features;

/// <summary>One round of a raid: who has signed up, who fights, and how far they are.</summary>
sealed class MobsRaid
{
    public int Index;
    public long Version;
    public long BeginsAt;
    public long EndsAt;

    /// <summary>When the last boss has fallen, or the time was over; 0 until then.</summary>
    public long OverAt;

    /// <summary>What the others do is known up to here.</summary>
    public long CountedUntil;
    public float Progress;
    public List<Boss> Bosses = [];
    public List<long> SignedUp = [];
    public List<Fighter> Fighters = [];

    /// <summary>Those of the last battle.</summary>
    public List<Fighter> Before = [];

    public Fighter? Find(long role) => Fighters.Find(fighter => fighter.Role == role);

    public bool Has(long role) => SignedUp.Contains(role) || Find(role) is not null;

    public sealed class Fighter
    {
        public long Role;

        /// <summary>0 for players, who tell by themselves what they have done.</summary>
        public float Pace;
        public float Progress;
        public long Damage;
        public int Kills;

        /// <summary>That he has spent here.</summary>
        public int Seconds;
        public List<Mob> Mobs = [];
    }

    public sealed class Boss
    {
        public int Index;
        public long Version;
        public long Left;
        public long Most;
    }

    public sealed class Mob
    {
        public int Index;
        public long Version;
    }
}
