namespace Windage.Core;

// Numbers that tables and saved files carry: never renumber.

/// <summary>Kinds of weapons. The sniper family is Riflt and Riflt_Range, the shotgun family Shotgun and Shotgun_Range.</summary>
public enum WeaponType { Riflt = 0, Sniper = 1, Shotgun = 2, Machinegun = 3, Riflt_Range = 4, Shotgun_Range = 5, Bow = 20000, Crossbow = 30000 }

public enum WeaponGrade { C, B, A, S, SS, SSS }

/// <summary>What a weapon is paid with. Coin and Dollar both mean gold.</summary>
public enum CurrencyType { Coin, Dollar, Diamond, RewardAdView, Item }

/// <summary>Kinds of levels.</summary>
public enum GameType { Common, CS, DungeonExpedition, Animal }

public enum RewardedItemType { WeaponItem, CurrencyItem }

public enum Enum_EffectType { none, ReduceWind, Zoom, WinnerBonus, CheerUpBonus, WindBreak, BringTargetClose, Power, AimingSpeed, Max }

/// <summary>What limits a level: its seconds or its shots.</summary>
public enum Enum_ConstraintType { Time = 1, Count = 2 }

public enum MonsterType { Enemy, Lock, Boss, Box, Blast, DeathPlayAni, WeaponBox, ItemBox, Hornet, AttackFly, Normal, N2, Zombie, ZombieBoss }

public enum ProBtnEnum { BTN_CANCEL, BTN_HAND, BTN_PAUSE, BTN_JUMPATTEND }

public enum TreasureExchangeType { Star, Crown }

public enum TreasureDropType { WeaponFragment, MateFragment }

public enum MateSkillType { UnlockCrownPlay, AddGoldsOutput, AddWindResistance, AddShootTimes, RemoveWindNextRound }

/// <summary>Cells of the dungeon's map. A gun factory gives bullets to whoever owns every weapon.</summary>
public enum DungonType { Sniper = 1, Shotgun, GunFactory, Bullet, BossSniper, BossShootgun, Born }

public enum DungonRewardType { Gold, MateFragment, WeaponFragment, TalentPoint }

public enum LotteryRewardType { WeaponFragment, MateFragment }

public enum GuidType { Task }
