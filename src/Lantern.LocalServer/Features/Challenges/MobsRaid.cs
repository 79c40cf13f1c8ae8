namespace Lantern.LocalServer.Features;

/// <summary>One round of a raid: the roles that have signed up, the fighters and their progress.</summary>
sealed class MobsRaid
{
    public int Index;
    public long Version;
    public long BeginsAt;
    public long EndsAt;

    /// <summary>Time at which the last boss was killed or the battle ran out of time; 0 until then.</summary>
    public long OverAt;

    /// <summary>The time up to which the computer players' part is simulated.</summary>
    public long CountedUntil;

    /// <summary>Progress points of all fighters together. When they fill the progress bar, the bosses appear.</summary>
    public float Progress;

    /// <summary>Empty until the progress bar is full.</summary>
    public List<Boss> Bosses = [];
    public List<long> SignedUp = [];
    public List<Fighter> Fighters = [];

    /// <summary>The fighters of the previous round.</summary>
    public List<Fighter> Before = [];

    public Fighter? Find(long role) => Fighters.Find(fighter => fighter.Role == role);

    public bool HasParticipant(long role) => SignedUp.Contains(role) || Find(role) is not null;

    public sealed class Fighter
    {
        public long Role;

        /// <summary>Progress points that a computer player gains per second. 0 for players, whose clients report their kills.</summary>
        public float Pace;

        /// <summary>The fighter's own progress points, which decide about rank and rewards.</summary>
        public float Progress;

        /// <summary>Damage to the bosses.</summary>
        public long Damage;
        public int Kills;

        /// <summary>Seconds spent in the battle.</summary>
        public int Seconds;
        public List<Mob> Mobs = [];
    }

    public sealed class Boss
    {
        public int Index;
        public long Version;
        /// <summary>Remaining health.</summary>
        public long Left;

        /// <summary>Maximum health.</summary>
        public long Most;
    }

    public sealed class Mob
    {
        public int Index;
        public long Version;
    }
}
