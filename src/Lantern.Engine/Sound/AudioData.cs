/*
 * Carries decoded audio; the length of Samples counts all channels together.
 */
namespace Lantern.Engine.Sound;

sealed record AudioData(int Channels, int SampleRate, short[] Samples);
