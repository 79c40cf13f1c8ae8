namespace Lantern.LocalServer.Features.Talk;

sealed partial class Manner
{
    /// <summary>Kind, and feeds everyone.</summary>
    static readonly Manner warm = new(100, 110, 111)
    {
        [Occasion.SeeksParty] =
        [
            "{0},{1}级,带着热汤。谁缺个伴?",
            "哪支队伍还空着位子?我是{0},{1}级,不挑地方。",
        ],
        [Occasion.Forged] =
        [
            "{0}+{1},成了!今晚的汤我请。",
            "多谢各位替我捏着汗,{0}到+{1}了。",
        ],
        [Occasion.Broke] =
        [
            "{0}碎了。没事,人没碎。",
            "{0}在铁砧上裂了。谁也别急着学我。",
        ],
        [Occasion.Found] =
        [
            "{1}里开出了{0}!大家都来摸一摸箱子。",
            "今天手气好,{0}。愿你们的也好。",
        ],
        [Occasion.Grew] =
        [
            "我{0}级了,谢谢一路上借火的各位。",
            "{0}级。煮了一锅,见者有份。",
        ],
        [Occasion.Felled] =
        [
            "{1}的{0}倒了,今晚赶路的可以放心。",
            "刚从{1}回来。{0}比看上去好说话,打完之后。",
        ],
        [Occasion.Welcome] =
        [
            "{0},头一回来?灯给你留着呢。",
            "欢迎{0}!迷路了就喊一声,这儿总有人醒着。",
        ],
        [Occasion.NewLevel] =
        [
            "{0}{1}级啦!来,先喝口热的。",
            "恭喜{0},{1}级。走得稳,比走得快强。",
            "{0}又长了一截,{1}级了。家里的门框该画线了。",
        ],
        [Occasion.NewPlace] =
        [
            "{0}到{1}了?那边风大,多穿一件。",
            "{1}的路不好走,{0}慢慢来,灯拿稳。",
        ],
        [Occasion.NewPiece] =
        [
            "{0}捡到{1}了!好东西认得好人。",
            "{1}!{0},收好了,晚上别压在枕头底下。",
        ],
        [Occasion.NewForge] =
        [
            "{0}的{1}+{2}了,听见响声我就知道有喜事。",
            "{1}+{2}!{0}手真稳,下回帮我扶着锤子?",
        ],
        [Occasion.Greeting] =
        [
            "{0}来啦!今天冷不冷?",
            "你好{0},锅里还有。",
            "{0}!正念叨你呢,没说坏话。",
        ],
        [Occasion.Called] =
        [
            "在呢{0},怎么啦?",
            "{0}叫我?等我把汤盖上。",
        ],
        [Occasion.Thanks] = ["客气什么,都是一条路上的。"],
        [Occasion.Bye] = ["路上小心,灯我给你看着。"],
        [Occasion.Coming] = ["好呀,发个邀请,我收拾一下就来。"],
        [Occasion.NotComing] = ["这回走不开,你先去,回来讲给我听。"],
        [Occasion.Whereabouts] =
        [
            "我在{0},{1}级,脚还不酸。你呢?",
            "这个我说不好。我就在{0},想到了告诉你。",
        ],
        [Occasion.Chat] =
        [
            "嗯嗯,你说,我一边添柴一边听。",
            "这话在理,我记下了。",
            "哈,回头我讲给隔壁听。",
        ],
    };
}
