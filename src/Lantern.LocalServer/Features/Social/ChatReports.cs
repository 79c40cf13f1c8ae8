namespace Lantern.LocalServer.Features;

/// <summary>Remembers the last chat lines, and the players who have reported them.</summary>
static class ChatReports
{
    const int MaxLines = 100;

    static readonly TimeSpan silenceDuration = TimeSpan.FromDays(1);

    public static void Add(Routes routes) => routes.On(Messages.ChatReport, Report);

    public static void Remember(Session speaker, RoleChatData line)
    {
        var lines = speaker.Get<Spoken>(0).Lines;
        lines.Add(new Line { Id = line.ChatId, RoleId = line.RoleId, Text = line.ChatMsg, SaidAt = speaker.Now });
        if (lines.Count > MaxLines)
            lines.RemoveAt(Math.Max(0, lines.FindIndex(static line => line.ReportedBy.Count == 0)));
    }

    /// <summary>Returns whether a computer player must be silent, because a line that it said within the last day was reported.</summary>
    public static bool IsSilenced(Session person) => person.Get<Spoken>(0).Lines.Exists(line =>
        line.RoleId == person.RoleId && line.ReportedBy.Count > 0
            && person.IsStillAhead(line.SaidAt + (long)silenceDuration.TotalMilliseconds, silenceDuration));

    static void Report(Session session, Int64Data id)
    {
        var line = session.Get<Spoken>(0).Lines.Find(line => line.Id == id.Value && line.RoleId != session.RoleId) ?? throw new Refusal(404);
        if (!line.ReportedBy.Contains(session.RoleId))
            line.ReportedBy.Add(session.RoleId);
        session.Say("已举报,谢谢");
    }

    sealed class Spoken
    {
        public List<Line> Lines = [];
    }

    sealed class Line
    {
        public long Id;
        public long RoleId;
        public string Text = "";
        public long SaidAt;
        public List<long> ReportedBy = [];
    }
}
